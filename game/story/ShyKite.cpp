/*
 * While courage is below secondsToFly, the kite follows the player, and only her running adds to
 * it. When it is full, TearLoose keeps the starting place and switches the view on, and from the
 * next frame Fly leads the kite by its own clock. The flight blends from that place into a circle
 * and then into the landing.
 */
#include "game/story/ShyKite.h"

#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(ShyKite) { FIELDS(secondsToFly, round, roundRadius, landing, view, onLanded); }

// Enabled again, it starts over as a follower.
void ShyKite::OnEnabled() { courage = flown = 0; }

void ShyKite::OnFrame()
{
    if (courage < secondsToFly)
        Follow();
    else
        Fly();
}

void ShyKite::GoTowards(vec3 place, float haste)
{
    const vec3 way = place - object->GetPosition();
    // Covers a share of what is left, so it slows down as it arrives. The limit of 1 keeps a long
    // frame from carrying it past the place.
    object->SetPosition(object->GetPosition() + way * std::min(1.0f, haste * Time::Delta()));
}

void ShyKite::Follow()
{
    constexpr float runs = 3.5f, lead = 1.5f;
    const vec3 player = PlayerScript::Instance()->object->GetPosition();
    const vec3 velocity = PlayerScript::Instance()->playerMovementScript->controller->velocity;
    const float speed = std::hypot(velocity.x, velocity.z);
    const bool isPulledUp = speed > runs;
    // Courage doesn't sink when she stops; only the height does, until she runs again.
    if (isPulledUp)
        courage += Time::Delta();

    vec3 way = player - object->GetPosition();
    way.y = 0;
    const float distance = glm::length(way);
    // Stays 1.5 metres short of her: from 3 metres away, the place is halfway. Nearer than that,
    // it doesn't move sideways.
    vec3 place = distance > lead ? player - way * (lead / distance) : object->GetPosition();
    place.y = isPulledUp ? GetDaringHeight() : GetHop(speed);
    GoTowards(place, isPulledUp ? 6 : 4);
    object->SetAngles({isPulledUp ? 35.0f : 8.0f, GetHeading(way), 0});
    if (courage >= secondsToFly)
        TearLoose();
}

static constexpr float onFoot = 0.3f;

/// In the end it is as high as the lamps.
float ShyKite::GetDaringHeight() const
{
    constexpr float lamps = 2.7f;
    // Halfway through, at 5 of 10 seconds, it is at 1.5 metres.
    return glm::mix(onFoot, lamps, courage / secondsToFly);
}

float ShyKite::GetHop(float speed)
{
    constexpr float walks = 0.3f, high = 0.08f, often = 9;
    // The absolute value makes hops of the wave: it touches 0.3 and rises to 0.38.
    return speed > walks ? onFoot + high * std::abs(std::sin(often * static_cast<float>(Time::Now()))) : onFoot;
}

void ShyKite::TearLoose()
{
    start = object->GetPosition();
    view->SetActive(true);
    object->GetComponent<AudioSource>()->Play();
}

void ShyKite::Fly()
{
    // The blend into the circle takes 1.5 seconds, one circle is done at 4.5, and the landing ends
    // at 5.7.
    constexpr float rises = 1.5f, circles = 4.5f, lands = 1.2f;
    flown += Time::Delta();
    const float angle = 2 * glm::pi<float>() * flown / circles;
    const vec3 onRound = round->GetPosition() + vec3(std::sin(angle), 0, std::cos(angle)) * roundRadius;
    const vec3 before = object->GetPosition();
    const float landed = std::clamp((flown - circles) / lands, 0.0f, 1.0f);
    const vec3 inTheAir = glm::mix(start, onRound, glm::smoothstep(0.0f, rises, flown));
    // Squared, it leaves the circle gently: at 5.1 seconds landed is 0.5, but only a quarter of
    // the way is done.
    object->SetPosition(glm::mix(inTheAir, landing->GetPosition(), landed * landed));
    // Heads along the way it really moved, so the position has to be set first.
    const vec3 way = object->GetPosition() - before;
    object->SetAngles({30, GetHeading(way), 20 * std::sin(3 * flown)});

    const vec3 sight = object->GetPosition() - view->GetPosition();
    // A negative pitch looks up, hence the minus for a kite above the view.
    view->SetAngles({-glm::degrees(std::atan2(sight.y, std::hypot(sight.x, sight.z))), GetHeading(sight), 0});
    if (landed < 1)
        return;
    view->SetActive(false);
    object->SetActive(false);
    onLanded.Raise();
}
