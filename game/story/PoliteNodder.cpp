/*
 * Recognises nods and shakes in the player's camera angles and has the characters answer. While
 * IsSpokenTo holds and no rest is running, OnFrame gives the yaw to `shake` and the pitch to
 * `nod`. A finished nod leads to NodBack, a finished shake to Freeze, and both set
 * `secondsToRest`, which delays the reading of the next gesture.
 */
#include "game/story/PoliteNodder.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

DESCRIBE(PoliteNodder) { FIELDS(who, audience, helper, help, onShake); }

void PoliteNodder::Gesture::Forget(float angle)
{
    turningPoint = farthest = angle;
    seconds = 0;
}

bool PoliteNodder::Gesture::Follow(float angle)
{
    constexpr float there = 7, back = 5, tooFar = 90, tooSlow = 1.6f;  // degrees, seconds
    // Takes the shorter way round the circle: from 359 to 1 degree is a step of 2, and `now`
    // becomes 361.
    const float now = farthest + std::remainder(angle - farthest, 360.0f);
    // The clock does not run before the head has moved a degree, so a long steady look uses up no
    // time.
    if (std::abs(farthest - turningPoint) < 1)
        seconds = 0;
    seconds += Time::Delta();
    if (std::abs(now - turningPoint) > std::abs(farthest - turningPoint))
        farthest = now;
    const float way = std::abs(farthest - turningPoint);
    // Going from 0 to 10 degrees and back to 4 is a gesture: 10 is over 7, and the 6 degrees back
    // are over 5. A move to 6 and back is too small.
    const bool isBack = way > there && std::abs(now - farthest) > back;
    // A finished gesture starts over, and so does one that is too wide or too slow, which is just
    // looking round.
    if (isBack || way > tooFar || seconds > tooSlow)
        Forget(angle);
    return isBack && way < tooFar;
}

/// She stands before him and looks his way. A stick turns her head quickly.
bool PoliteNodder::IsSpokenTo() const
{
    constexpr float near = 4.5f, still = 0.5f, ahead = 0;
    const PlayerScript& player = *PlayerScript::Instance();
    vec3 way = who->GetPosition() - player.object->GetPosition(), eyes = player.playerCamera->object->GetForward();
    way.y = eyes.y = 0;
    const float distance = glm::length(way);
    // `way` is not normalized, so the right side is multiplied by the distance instead, which
    // avoids dividing by zero. With `ahead` at 0, any direction less than 90 degrees off counts.
    return GameInputManager::IsPlaying() && distance < near
           && glm::length(player.playerMovementScript->controller->velocity) < still
           && glm::dot(glm::normalize(eyes), way) > ahead * distance;
}

void PoliteNodder::OnFrame()
{
    const vec3 angles = PlayerScript::Instance()->playerCamera->object->GetAngles();
    secondsToRest -= Time::Delta();
    // Both follow the camera even now, so what she turned in the meantime is not taken for a
    // gesture afterwards.
    if (!IsSpokenTo() || secondsToRest > 0)
    {
        nod.Forget(angles.x);
        shake.Forget(angles.y);
    }
    else if (shake.Follow(angles.y))
        Freeze();
    else if (nod.Follow(angles.x))
        NodBack();
}

static void Act(const Ref<SceneObject>& person, const std::string& gesture)
{
    if (person)
        person->GetComponent<Animator>()->SetTrigger(gesture);
}

void PoliteNodder::NodBack()
{
    constexpr float politePause = 0.35f, rest = 1.1f;
    constexpr std::size_t tooMany = 4;
    // Longer than the pause before the answer, so they have begun to nod before her next one is
    // read.
    secondsToRest = rest;
    ++nods;
    const auto nodAll = [this]
    {
        Act(who, "yes");
        // The first nod brings in one of the audience, the third three, until the list is used up.
        for (std::size_t i = 0; i < std::min(nods, audience.size()); ++i)
            Act(audience[i], "yes");
    };
    CallLater(this, politePause, nodAll);
    // From the fourth nod on the helper shouts at each one.
    if (helper && nods >= tooMany)
        Saying::Shout(*helper, "<text=" + help + ">", 6);
}

/// Nobody has ever done that.
void PoliteNodder::Freeze()
{
    constexpr float shock = 1.4f;
    // Twice the delay of the event below, so no other gesture is read before `onShake` is raised.
    secondsToRest = 2 * shock;
    Act(who, "startle-1");
    for (const auto& person : audience)
        Act(person, "startle-2");
    CallLater(this, shock, [this] { onShake.Raise(); });
}
