/*
 * Sways its object around the place where it was created, by an amount that follows her pace. In
 * the air the pace counts as 0, so the sway fades out instead of stopping short.
 */
#include "game/player/view/PlayerCameraBob.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <cmath>

DESCRIBE(PlayerCameraBob) { FIELDS(bobFrequency, bobSharpness, bobAmount); }

void PlayerCameraBob::OnCreated()
{
    playerController = object->GetComponentInParents<PlayerMovement>();
    startLocalPosition = object->GetLocalPosition();
}

void PlayerCameraBob::OnFrame()
{
    const PlayerMovement& she = *playerController;
    const float pace = she.grounded ? std::min(glm::length(she.velocity) / she.sprintSpeed, 1.0f) : 0;
    // The limit of 1 keeps a long frame from overshooting: 0.2 seconds at a sharpness of 10 would
    // go twice the way.
    bobFactor += (pace - bobFactor) * std::min(bobSharpness * Time::Delta(), 1.0f);

    const double angle = Time::Now() * bobFrequency;
    // Up runs from 0 to 1, twice for each sway from side to side, so the object never sinks below
    // its start.
    const auto aside = static_cast<float>(std::sin(angle)), up = static_cast<float>(std::sin(2 * angle) + 1) / 2;
    object->SetLocalPosition(startLocalPosition + glm::vec3(aside, up, 0) * bobFactor * bobAmount);
}
