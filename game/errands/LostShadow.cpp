/*
 * Each frame OnFrame measures how long the boy has stood in the sun, and state decides what that
 * means. While he hides, it drives him to another shady place; while he searches, it makes him
 * find his shadow, and otherwise he follows the player. FindShadow then turns the view and starts
 * a talk, at whose end EndErrand reports the delivery. FollowErrand sets the state anew from the
 * errand, so the quest manager has the last word.
 */
#include "game/errands/LostShadow.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/DirectionalLight.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/quests/errands/MiniQuestManager.h"

#include <utility>

using glm::vec3;

DESCRIBE(LostShadow) { FIELDS(range, besideSun, view, shadow); }

void LostShadow::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
    // Shade is looked for round this place and not round where he stands, so he does not stray
    // further with each move.
    home = object->GetPosition();
    besideSun->SetParent(object->GetParent());  // he turns to the player while he speaks, but the sun stays
}

void LostShadow::OnStarted() { MiniQuestManager::Instance()->Follow(this, &LostShadow::FollowErrand); }

/// Night has come in the middle of his joy.
void LostShadow::OnDisabled()
{
    // In Speaks he would only stand still. Back in Searches, he can find the shadow again the next
    // time he is in the sun.
    if (state == State::Speaks)
        state = State::Searches;
}

void LostShadow::FollowErrand()
{
    const MiniQuestHolder errand = MiniQuestManager::Instance()->GetActiveMiniQuest(object->name);
    state = !errand ? State::Hides : errand.IsCompleted() ? State::IsHappy : State::Searches;
    // The exchange also clears the time, so a later search begins from zero.
    if (state == State::Hides && std::exchange(secondsHere, 0.0f) > 0)  // she has given it up
        animator->SetTrigger("rest");
    animator->Set("isHappy", state == State::IsHappy);
}

/// Null as long as it is too low to throw shadows that one sees.
static const DirectionalLight* FindSun()
{
    constexpr float dawn = 1;
    for (const DirectionalLight* light : DirectionalLight::GetRunning())
        if (light && light->object->layer == Layer::Default && light->intensity > dawn)
            return light;
    return nullptr;
}

/// From head to foot.
static bool IsInSun(vec3 feet)
{
    constexpr float farAway = 60;
    const DirectionalLight* const sun = FindSun();
    // Looks from a height above the feet towards the sun, against the way its light goes.
    const auto isLit = [&](float height)
    { return !Physics::CastRay(feet + vec3(0, height, 0), -sun->object->GetForward(), farAway, fixedLayers); };
    // The sun is tested first because isLit dereferences it. A single blocked height is enough to
    // count as shade.
    return sun && isLit(0.1f) && isLit(0.6f) && isLit(1.1f);
}

void LostShadow::OnFrame()
{
    if (!GameInputManager::IsPlaying())
        return Stop();
    // One frame of shade sets it back to zero, so only time in the sun without a break counts.
    secondsInSun = IsInSun(object->GetPosition()) ? secondsInSun + Time::Delta() : 0;
    if (state == State::Hides)
        KeepToTheShade();
    else if (state == State::Searches)
        ComeAlong();
    else
        Stop();
}

/// The sun moves on, and he does, too.
void LostShadow::KeepToTheShade()
{
    constexpr float tooHot = 1;
    // One random place is tried a frame. If it is sunny or none is found, secondsInSun stays too
    // high and the next frame tries again. While he is on his way he keeps his goal, even if he
    // crosses the sun.
    if (secondsInSun > tooHot && (!agent->IsEnabled() || agent->HasArrived()))
        if (const auto place = Navigation::FindRandom(home, range); place && !IsInSun(*place))
            GoTo(*place);
    if (secondsInSun == 0 && agent->IsEnabled() && agent->HasArrived())
        Stop();
    animator->Set("MoveState", agent->IsEnabled() ? 0.5f : 0);
}

void LostShadow::ComeAlong()
{
    constexpr float untilHeSeesIt = 0.8f, near = 1.5f, far = 4, walks = 1.6f, runs = 3.4f;
    // OnFrame has just worked out secondsInSun, and it is above zero only if there is a sun.
    // TurnView relies on that, as it uses FindSun without a check.
    if (secondsInSun > untilHeSeesIt)
        return FindShadow();
    const PlayerScript& player = *PlayerScript::Instance();
    const float distance = player.GetDistanceTo(object->GetPosition());
    if (distance < near)
        return SearchHere();
    agent->speed = distance > far ? runs : walks;
    GoTo(player.object->GetPosition());
    animator->Set("MoveState", distance > far ? 1 : 0.5f);
}

void LostShadow::GoTo(vec3 place)
{
    // He has stopped here to search and may be kneeling, so he has to get up before he walks.
    if (secondsHere > 0)
        animator->SetTrigger("rest");
    secondsHere = 0;
    agent->SetEnabled(true);
    agent->SetDestination(place);
}

void LostShadow::Stop()
{
    agent->SetEnabled(false);
    animator->Set("MoveState", 0);
}

/// Under a table, behind a dog, in her shoe.
void LostShadow::SearchHere()
{
    constexpr float untilHeKneels = 1.2f;
    Stop();
    const float before = secondsHere;
    secondsHere += Time::Delta();
    // True only in the frame that crosses the limit, say from 1.19 to 1.21, so the trigger is set
    // once a stop and not every frame.
    if (before < untilHeKneels && secondsHere >= untilHeKneels)
        animator->SetTrigger("kneel");
}

void LostShadow::FindShadow()
{
    // From now on OnFrame only stops him, so the talk is not started again in the next frame.
    state = State::Speaks;
    Stop();
    animator->SetTrigger("rest");
    animator->Set("isHappy", true);
    TurnView();
    object->GetComponent<QuestDialogScript>()->PlayTalk("mini-shadow-delivered",
                                                        {.onEnd = {this, &LostShadow::EndErrand}});
}

/// So that nothing stands before him and the shadow falls to the side, or at least nearly so.
void LostShadow::TurnView()
{
    constexpr float breadth = 0.2f, before = 0.6f;  // where his own body does not count
    const vec3 sun = -FindSun()->object->GetForward(), breast = object->GetPosition() + vec3(0, 0.7f, 0);
    besideSun->SetPosition(object->GetPosition());
    // In order of preference, in degrees from the direction of the sun: first nearly square to it,
    // last straight in line with it. If the sun is at a yaw of 90, the first two tries are 170 and
    // 10. The first free view stays; if none is free, the last one does.
    for (const float aside : {80, -80, 110, -110, 50, -50, 140, -140, 180, 0})
    {
        besideSun->SetRotation(glm::angleAxis(std::atan2(sun.x, sun.z) + glm::radians(aside), vec3(0, 1, 0)));
        // The view hangs on besideSun, so its position is right only after the turn above.
        const vec3 eye = view->GetPosition(), way = breast - eye;
        if (!Physics::CastBall(eye, breadth, way, glm::length(way) - before, solidLayers))
            return;
    }
}

// The state stays Speaks here; FollowErrand changes it when the errand is seen to be completed.
void LostShadow::EndErrand() { Deeds::done.Raise(Deed::Deliver, shadow); }
