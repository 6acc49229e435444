/*
 * Turns the player's movement into step and landing sounds. Each frame out of deep water either
 * adds to her time in the air, plays a landing, or hands the distance covered to the step counter.
 * A step sounds once that distance exceeds the current step length. Stepping into water and the
 * Footstep operation play one directly; the surface below picks the sound.
 */
#include "game/player/world/PlayerFootsteps.h"

#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/models/ModelView.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/core/RangeRandom.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <utility>

DESCRIBE(PlayerFootsteps)
{
    FIELDS(definedSurfaces, defaultSurface, distanceBetweenStepsWalk, distanceBetweenStepsSlow,
           distanceBetweenStepsSprint, distanceBetweenStepsDash, volume, landVolumeMult, silentVolumeMult,
           sprintVolumeMult, dashVolumeMult);
    OPERATION(Footstep);
}

void PlayerFootsteps::OnCreated()
{
    movement = object->GetComponentInParents<PlayerMovement>();
    movement->OnWater.Add(this, &PlayerFootsteps::OnWater);
}

void PlayerFootsteps::OnFrame()
{
    // While she swims, the ground state and the time in the air stay as they were.
    if (movement->swimming)
        return;
    grounded = movement->grounded && !movement->jumping && !movement->falling;
    if (!grounded)
    {
        secondsInAir += Time::Delta();
        return;
    }
    constexpr float overAStone = 0.15f;  // nobody calls that a landing
    const bool lands = std::exchange(secondsInAir, 0.0f) > overAStone;
    // The exchange stands first so that the flag is set on the first frame on the ground, whatever
    // the time in the air. That first arrival makes no landing sound.
    if (std::exchange(landedOnce, true) && lands)
        Play(landVolumeMult);
    else if (movement->moving || movement->dashActive)
        Walk(glm::length(movement->velocity) * Time::Delta());
}

void PlayerFootsteps::Footstep()
{
    if (grounded)
        Play(GetStepVolume());
}

/// She steps in.
void PlayerFootsteps::OnWater(bool isInWater)
{
    if (!isInWater || !movement->grounded || movement->falling || movement->jumping)
        return;
    // Starts the count anew, so that no second step follows at once.
    stepDistance = 0;
    Play(GetStepVolume());
}

void PlayerFootsteps::Walk(float distance)
{
    stepDistance += distance;
    // Closes about a twelfth of the gap per frame at 60 frames a second. The limit of 1 keeps a
    // frame longer than 0.2 s from overshooting.
    stepLength += (GetStepLength() - stepLength) * std::min(1.0f, 5 * Time::Delta());
    if (stepDistance <= stepLength)
        return;
    stepDistance = 0;
    Play(GetStepVolume());
}

float PlayerFootsteps::GetStepLength() const
{
    // Dashing goes before sprinting, and sprinting before crouching.
    return movement->dashActive ? distanceBetweenStepsDash
           : movement->sprint   ? distanceBetweenStepsSprint
           : movement->crouched ? distanceBetweenStepsSlow
                                : distanceBetweenStepsWalk;
}

float PlayerFootsteps::GetStepVolume() const
{
    // The factors multiply: sprinting and dashing together give 1.2 * 1.8 = 2.16 by default.
    return (movement->slowWalking ? silentVolumeMult : 1) * (movement->sprint ? sprintVolumeMult : 1)
           * (movement->dashActive ? dashVolumeMult : 1);
}

void PlayerFootsteps::Play(float loudness) const
{
    Audio::Play(GetFootstep(), RangeRandom::RandomFloat(volume) * loudness);
}

/// Empty if that cannot be said.
static std::string FindMaterialBelow(glm::vec3 place)
{
    constexpr float reach = 2;
    const std::optional<Hit> floor = Physics::CastRay(place, {0, -1, 0}, reach, solidLayers);
    const auto* const model = floor ? floor->object->GetComponent<ModelView>() : nullptr;
    return model ? model->FindMaterial(floor->triangle) : "";
}

std::string PlayerFootsteps::GetFootstep() const
{
    // Water goes before the floor's material. A surface without an entry falls back to the
    // default; no entry there either, or an empty list, means silence.
    auto surface = definedSurfaces.find(movement->inWater ? "water" : FindMaterialBelow(object->GetPosition()));
    if (surface == definedSurfaces.end())
        surface = definedSurfaces.find(defaultSurface);
    const bool isSilent = surface == definedSurfaces.end() || surface->second.empty();
    return isSilent ? "" : Chance::OneOf(surface->second);
}
