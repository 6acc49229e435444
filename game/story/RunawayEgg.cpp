/*
 * Keeps the egg on a circle round its parent, as one angle. Each frame measures the way along the
 * circle to the player, picks a speed from it, rolls the egg and decides whether its collider can
 * be hit. When she is far away it strolls; nearby it flees or comes closer.
 */
#include "game/story/RunawayEgg.h"

#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(RunawayEgg) { FIELDS(radius); }

void RunawayEgg::OnFrame()
{
    const vec3 player = object->GetParent()->ToLocal(Player::instance->object->GetPosition());
    // Signed metres along the course, the shorter way round. An angle of 6.1 radians becomes about
    // -0.18, which is -0.31 metres at a radius of 1.7.
    const float wayToPlayer = std::remainder(std::atan2(player.x, player.z) - angle, 2 * glm::pi<float>()) * radius;
    const bool isFar = std::hypot(player.x, player.z) > 3 * radius;
    constexpr float strolling = 0.7f;  // metres a second
    Roll((isFar ? strolling : ChooseSpeed(wayToPlayer)) * Time::Delta());
    object->GetComponent<Collider>()->SetEnabled(!isFar && std::abs(wayToPlayer) < 0.6f);
}

float RunawayEgg::ChooseSpeed(float wayToPlayer)
{
    const vec3 velocity = Player::instance->controller->velocity;
    const float playerSpeed = std::hypot(velocity.x, velocity.z);
    const bool isChased = playerSpeed > 0.2f;
    secondsStill = isChased ? 0 : secondsStill + Time::Delta();
    constexpr float safeDistance = 2.4f;
    // The minus sends it away from her at her own speed. With 2.4 metres between them it waits.
    if (isChased)
        return std::abs(wayToPlayer) < safeDistance ? -std::copysign(playerSpeed, wayToPlayer) : 0;
    constexpr float toFeet = 0.4f;
    constexpr float shyness = 0.8f;  // seconds until it trusts her
    // Slows down as it comes near and stops 0.4 metres from her, which is within the 0.6 that
    // enable the collider. From 1 metre away, 0.6 * 3 is cut to 1.5.
    return secondsStill > shyness ? std::clamp((wayToPlayer - std::copysign(toFeet, wayToPlayer)) * 3, -1.5f, 1.5f) : 0;
}

void RunawayEgg::Roll(float way)
{
    angle += way / radius;
    rolled += way;
    constexpr float size = 0.07f;  // from its middle to the ground, in metres
    object->SetLocalPosition({std::sin(angle) * radius, size, std::cos(angle) * radius});
    // Way divided by size is the roll in radians: 0.07 metres turn it by about 57 degrees.
    object->SetLocalAngles({0, glm::degrees(angle), -glm::degrees(rolled / size)});
}
