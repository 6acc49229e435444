/*
 * Keeps its collider switched on only within the given hours, and raises its events when Execute
 * is called. The clock's timeChanged event drives the switching.
 */
#include "game/interaction/GenericOnTriggerEnterEventScript.h"

#include "engine/base/Chance.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"

DESCRIBE(GenericOnTriggerEnterEventScript)
{
    FIELDS(timeStartAvailable, timeStopAvailable, randomChance, onEnter, onEnterRandomChance);
    OPERATION(Execute);
}

void GenericOnTriggerEnterEventScript::OnStarted()
{
    triggerCollider = object->GetComponent<Collider>();
    GameManager::WaitUntilInitialize(this, &GenericOnTriggerEnterEventScript::InitAvailability);
}

void GenericOnTriggerEnterEventScript::InitAvailability()
{
    // In a scene without a clock the collider stays as it was set up, whatever the hours say.
    if (!DayNightManager::HasInstance())
        return;
    // Done once right away, since the event tells only of later changes.
    UpdateAvailability();
    DayNightManager::Instance()->timeChanged.Add(this, &GenericOnTriggerEnterEventScript::UpdateAvailability);
}

void GenericOnTriggerEnterEventScript::UpdateAvailability()
{
    const glm::vec2 hours{timeStartAvailable, timeStopAvailable};
    triggerCollider->SetEnabled(DayNightManager::Instance()->IsCurrentTimeWithinRange(hours));
}

void GenericOnTriggerEnterEventScript::Execute()
{
    onEnter.Raise();
    // The field is in percent, the chance in parts of one: 25 becomes 0.25. This event comes on
    // top of onEnter, not in its place.
    if (Chance::Happens(randomChance / 100))
        onEnterRandomChance.Raise();
}
