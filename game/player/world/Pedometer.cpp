/*
 * Adds up the lengths of the player's own steps and raises one Walk deed for each whole metre.
 */
#include "game/player/world/Pedometer.h"

#include "engine/scene/Describe.h"
#include "game/core/Deed.h"
#include "game/player/body/PlayerMovement.h"

#include <utility>

DESCRIBE(Pedometer) {}

void Pedometer::OnCreated()
{
    movement = object->GetComponent<PlayerMovement>();
    place = object->GetPosition();
}

void Pedometer::OnPhysicsStep()
{
    constexpr float longestStep = 0.5f;  // else she was put there
    // The place moves on even if the step is not counted, so a sudden shift is dropped for good.
    const float step = glm::distance(object->GetPosition(), std::exchange(place, object->GetPosition()));
    const bool isOwnWay = (movement->inputX != 0 || movement->inputY != 0) && step < longestStep;
    way += isOwnWay ? step : 0;
    if (way < 1)
        return;
    // The rest is kept: 1.2 leaves 0.2.
    way -= 1;
    Deeds::done.Raise(Deed::Walk, "");
}
