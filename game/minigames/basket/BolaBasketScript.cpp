#include "game/minigames/basket/BolaBasketScript.h"

#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/minigames/basket/RingBasketScript.h"

#include <algorithm>

DESCRIBE(BolaBasketScript)
{
    FIELDS(hoopThrow, bounceSound, rimSound);
    OPERATION(OnThrow);
}

glm::vec3 BolaBasketScript::GetMiddle() const
{
    const Bounds around = object->GetComponent<Collider>()->GetBounds();
    return (around.low + around.high) * 0.5f;
}

void BolaBasketScript::OnThrow()
{
    isThrown = true;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    auto* const body = object->GetComponent<Body>();
    for (const RingBasketScript* ring : RingBasketScript::GetRunning())
        if (const auto speed = ring ? hoopThrow.FindSpeed(eyes.GetPosition(), eyes.GetForward(), GetMiddle(),
                                                          ring->object->GetPosition(), body->drag)
                                    : std::nullopt)
            body->SetVelocity(*speed);
}

void BolaBasketScript::OnCollisionEnter(const Collision& collision)
{
    constexpr float softest = 0.6f, loudest = 6;  // metres a second
    if (collision.speed < softest)
        return;
    const bool isHoop = collision.other->object->GetComponentInChildren<RingBasketScript>();
    Audio::PlayAt(isHoop ? rimSound : bounceSound, collision.point, std::min(collision.speed / loudest, 1.0f));
}
