/*
 * A routine takes the children from the last to the first. It waits until the player is near, lets
 * that person turn and say an excuse, moves the end of the line up and sends them off. Whoever
 * walks is in leaving, where each late frame turns them to her again and puts them away once they
 * are out of sight.
 */
#include "game/story/ShrinkingQueue.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/scene/Routine.h"
#include "game/core/GameInputManager.h"
#include "game/core/InSight.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/Saying.h"

using glm::vec3;

DESCRIBE(ShrinkingQueue) { FIELDS(excuses, wayOut, end, onAllGone); }

static vec3 WayToPlayer(const SceneObject& person)
{
    vec3 way = PlayerScript::Instance()->object->GetPosition() - person.GetPosition();
    way.y = 0;
    return way;
}

static void FacePlayer(SceneObject& person) { person.SetRotation(FacingAlong(WayToPlayer(person))); }

void ShrinkingQueue::OnEnabled() { StartRoutine(LetThemGo()); }

Routine ShrinkingQueue::LetThemGo()
{
    constexpr float secondsToRemember = 0.7f;
    const auto& people = object->GetChildren();
    for (std::size_t gone = 0; gone < people.size(); ++gone)
    {
        SceneObject& last = *people[people.size() - 1 - gone];
        const auto isAskedTooMuch = [&] { return IsPlayerBehind(last); };
        co_await Until(isAskedTooMuch);
        FacePlayer(last);
        // There may be fewer excuses than people; the others leave without a word.
        if (gone < excuses.size())
            Saying::Show(last, "<text=" + excuses[gone] + ">", 3);
        co_await Seconds(secondsToRemember);
        // Moves up by the gap between these two, so it has to happen before the last one walks
        // off. With five people, the first time it is the gap from index 4 to 3.
        if (gone + 1 < people.size())
            end->SetPosition(end->GetPosition() + people[people.size() - 2 - gone]->GetPosition() - last.GetPosition());
        WalkOff(last);
    }
    onAllGone.Raise();
}

bool ShrinkingQueue::IsPlayerBehind(const SceneObject& person)
{
    // Only the level distance counts, not the side on which she stands.
    constexpr float near = 1.9f;
    return GameInputManager::IsPlaying() && glm::length(WayToPlayer(person)) < near;
}

void ShrinkingQueue::WalkOff(SceneObject& person)
{
    auto& agent = *person.GetComponent<NavAgent>();
    // The agent must not turn them along their way: OnLateFrame keeps them facing her, and so they
    // walk backwards.
    agent.turningSpeed = 0;
    agent.SetEnabled(true);
    agent.SetDestination(wayOut->GetPosition());
    person.GetComponent<Animator>()->Set("MoveState", 0.5f);
    leaving.push_back(&person);
}

void ShrinkingQueue::OnLateFrame()
{
    constexpr float farAway = 4;
    for (const Ref<SceneObject>& person : leaving)
    {
        FacePlayer(*person);
        if (glm::length(WayToPlayer(*person)) > farAway && IsHidden(person->GetPosition()))
            person->SetActive(false);
    }
    // Taken out after the loop, since erasing within it would upset the iteration.
    std::erase_if(leaving, [](const Ref<SceneObject>& person) { return !person->IsActiveSelf(); });
}
