/*
 * Strings its children along the way the player has walked. Each frame first extends that way and
 * smooths her speed and the gap between the bits, and then places each child by its number. The
 * order matters, since Carry reads all three. Its music replaces that of the scene while it is
 * enabled.
 */
#include "game/story/DoughDragon.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "engine/tween/SmoothDamp.h"
#include "game/core/GameManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(DoughDragon) { FIELDS(bitLength, music); }

void DoughDragon::OnEnabled()
{
    // Otherwise the bits could lie along a way from an earlier time.
    way.Forget();
    gap = bitLength;
    GameManager::Instance()->PlayInPlaceOfSceneBGM(music);
}

void DoughDragon::OnDisabled()
{
    if (GameManager::HasInstance())
        GameManager::Instance()->ReturnToSceneBGM();
}

void DoughDragon::OnFrame()
{
    FollowPlayer();
    std::size_t number = 0;
    for (const auto& bit : object->GetChildren())
        Carry(*bit, number++);
}

void DoughDragon::FollowPlayer()
{
    constexpr float stops = 0.4f;
    way.Follow();
    // While time stands still, speed and gap keep their values.
    if (Time::Delta() <= 0)
        return;
    const vec3 velocity = PlayerScript::Instance()->playerMovementScript->controller->velocity;
    // Height is left out, so a jump doesn't count as speed. A frame of 0.02 seconds closes a tenth
    // of the difference, and the cap keeps a long frame from overshooting.
    speed += (std::hypot(velocity.x, velocity.z) - speed) * std::min(1.0f, 5 * Time::Delta());
    gap = SmoothDamp(gap, speed > stops ? bitLength : bitLength * 0.8f, gapVelocity, 0.25f, Time::Delta());
}

void DoughDragon::Carry(SceneObject& bit, std::size_t number)
{
    constexpr float lead = 2, walks = 0.3f, runs = 3.5f, swing = 0.22f;
    // With a gap of 1.2 the head is 2 behind her and the third bit 2 + 2 * 1.2 = 4.4. A bit for
    // which the way has no spot stays hidden.
    const auto spot = way.FindSpotBehind(lead + gap * static_cast<float>(number));
    bit.SetActive(spot.has_value());
    if (!spot)
        return;
    // The number shifts the phase, so the wave runs along the body instead of moving all bits
    // sideways together.
    const float wriggle =
        speed > runs ? std::sin(static_cast<float>(number) - 7 * static_cast<float>(Time::Now())) * swing : 0;
    vec3 place = spot->position + glm::cross(vec3(0, 1, 0), spot->ahead) * wriggle;
    place.y = object->GetPosition().y;  // also where she has jumped
    bit.SetPosition(place);
    bit.SetAngles({0, GetHeading(spot->ahead), 0});
    for (auto* carrier : bit.GetComponentsInChildren<Animator>())
        carrier->Set("MoveState", speed > runs ? 1 : speed > walks ? 0.5f : 0);
}
