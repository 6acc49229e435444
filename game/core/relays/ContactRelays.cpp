#include "game/core/relays/ContactRelays.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"

DESCRIBE(OnCollisionEnterEvent) { FIELDS(onCollisionEnter); }
DESCRIBE(OnCollisionStayEvent) { FIELDS(onCollisionStay); }
DESCRIBE(OnCollisionExitEvent) { FIELDS(onCollisionExit); }
DESCRIBE(OnTriggerEnterEvent) { FIELDS(isTriggeredPlayerOnly, onTriggerEnter); }
DESCRIBE(OnTriggerStayEvent) { FIELDS(onTriggerStay); }
DESCRIBE(OnTriggerExitEvent) { FIELDS(isTriggeredPlayerOnly, onTriggerExit); }

void OnTriggerEnterEvent::OnTriggerEnter(Collider& other)
{
    if (!isTriggeredPlayerOnly || Player::Is(*other.object))
        onTriggerEnter.Raise(&other);
}

void OnTriggerExitEvent::OnTriggerExit(Collider& other)
{
    if (!isTriggeredPlayerOnly || Player::Is(*other.object))
        onTriggerExit.Raise(&other);
}
