/*
 * While the player holds the torch, every running sleeper is told each frame whether its light
 * falls on him. The light is a cone from her camera, not from the torch.
 */
#include "game/errands/SmallestTorch.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/Layer.h"
#include "game/errands/EarlyRiser.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"

DESCRIBE(SmallestTorch) {}

static bool IsInLight(glm::vec3 place)
{
    constexpr float reach = 9, breadth = 0.12f;  // of its cone, after a metre
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const glm::vec3 way = place - eyes.GetPosition();
    const float ahead = glm::dot(way, eyes.GetForward());
    const float aside = glm::length(way - eyes.GetForward() * ahead);
    // The cone starts 0.3 wide to each side and gains 0.12 a metre: at 5 metres, anything within
    // 0.9 of its axis is lit.
    const bool isInCone = ahead > 0 && ahead < reach && aside < 0.3f + breadth * ahead;
    // The ray ends a little short of the place, so a surface right at it does not count as being
    // in the way.
    return isInCone && !Physics::CastRay(eyes.GetPosition(), way, ahead * 0.95f, fixedLayers);
}

void SmallestTorch::OnFrame()
{
    if (!PlayerScript::Instance()->pickupScript->Holds(*object))
        return;
    for (EarlyRiser* sleeper : EarlyRiser::GetRunning())
        if (sleeper)
            sleeper->SetLit(IsInLight(sleeper->object->ToWorld({0, sleeper->height, 0})));
}

void SmallestTorch::OnDisabled()
{
    // The sleepers keep what they were told last, and OnFrame no longer corrects it.
    for (EarlyRiser* sleeper : EarlyRiser::GetRunning())
        if (sleeper)
            sleeper->SetLit(false);
}
