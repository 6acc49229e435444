/*
 * Lists the relays' fields for data and decides for three of them whether a contact is passed on.
 * Entering is filtered by player and by kind, leaving by player alone. The crouch relay compares
 * each stay call with the one before.
 */
#include "game/core/relays/ContactRelays.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <utility>

DESCRIBE(OnCollisionEnterEvent) { FIELDS(onCollisionEnter); }
DESCRIBE(OnCollisionStayEvent) { FIELDS(onCollisionStay); }
DESCRIBE(OnCollisionExitEvent) { FIELDS(onCollisionExit); }
DESCRIBE(OnTriggerEnterEvent) { FIELDS(isTriggeredPlayerOnly, onlyKinds, onTriggerEnter); }
DESCRIBE(OnTriggerStayEvent) { FIELDS(onTriggerStay); }
DESCRIBE(OnTriggerCrouchEvent) { FIELDS(onTriggerCrouch); }
DESCRIBE(OnTriggerExitEvent) { FIELDS(isTriggeredPlayerOnly, onTriggerExit); }

bool OnTriggerEnterEvent::IsMeant(const SceneObject& other) const
{
    if (isTriggeredPlayerOnly && !Player::Is(other))
        return false;
    // The flag is looked for up the hierarchy, so a collider on a child counts as what its parent
    // is. Something without a flag passes only if onlyKinds is empty.
    const auto* const flag = other.GetComponentInParents<EntityEnumFlag>();
    const auto isIt = [flag](EntityKind kind) { return flag && flag->Is(kind); };
    return onlyKinds.empty() || std::ranges::any_of(onlyKinds, isIt);
}

void OnTriggerEnterEvent::OnTriggerEnter(Collider& other)
{
    if (IsMeant(*other.object))
        onTriggerEnter.Raise(&other);
}

void OnTriggerCrouchEvent::OnTriggerStay(Collider& other)
{
    const bool isCrouchingNow = Player::Is(*other.object) && Player::instance->controller->crouched;
    // The exchange runs only while she crouches, and the event is raised only if the call before
    // had not seen that: standing, crouching, crouching raises once, at the second call.
    if (isCrouchingNow && !std::exchange(isCrouching, true))
        onTriggerCrouch.Raise();
    isCrouching = isCrouchingNow;
}

void OnTriggerExitEvent::OnTriggerExit(Collider& other)
{
    if (!isTriggeredPlayerOnly || Player::Is(*other.object))
        onTriggerExit.Raise(&other);
}
