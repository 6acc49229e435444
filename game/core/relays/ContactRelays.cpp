#include "game/core/relays/ContactRelays.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"

DESCRIBE(OnCollisionEnterEvent) { FIELDS(onCollisionEnter); }
DESCRIBE(OnCollisionStayEvent) { FIELDS(onCollisionStay); }
DESCRIBE(OnCollisionExitEvent) { FIELDS(onCollisionExit); }
DESCRIBE(OnTriggerEnterEvent) { FIELDS(isTriggeredPlayerOnly, onTriggerEnter); }
DESCRIBE(OnTriggerStayEvent) { FIELDS(onTriggerStay); }
DESCRIBE(OnTriggerExitEvent) { FIELDS(isTriggeredPlayerOnly, onTriggerExit); }

static bool IsPlayer(const Collider& collider) { return collider.object->tag == "Player"; }

void OnTriggerEnterEvent::OnTriggerEnter(Collider& other)
{
    if (!isTriggeredPlayerOnly || IsPlayer(other))
        onTriggerEnter.Raise(&other);
}

void OnTriggerExitEvent::OnTriggerExit(Collider& other)
{
    if (!isTriggeredPlayerOnly || IsPlayer(other))
        onTriggerExit.Raise(&other);
}
