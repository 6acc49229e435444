#pragma once
#include "engine/base/Chance.h"
#include "game/events/EventBaseClass.h"
#include "game/events/EventManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

/// People who come by while the player works.
class VisitedGame : public PlayedGame
{
protected:
    /// Somebody comes at once.
    void ComeIn(const std::string& scene, const std::string& eventID)
    {
        OfflineDataManager::Instance()->isBrellineOpen = true;
        OfflineDataManager::Instance()->SaveSceneActiveEvents(scene, {eventID});
        LoadScene(scene);
        Play(0.5f);
    }

    /// At most so many seconds.
    template <class Condition> void PlayUntil(const Condition& holds, float seconds = 60)
    {
        for (float played = 0; played < seconds && !holds(); played += 0.1f)
            Play(0.1f);
        EXPECT_TRUE(holds());
    }

    /// As if chance had brought them, unless one of them is there already.
    static void LetOneOfThemCome(const EventGroup& group)
    {
        EventManager& events = *EventManager::Instance();
        const auto isThere = [&events](const EventData& event)
        { return std::ranges::count(events.GetActiveEvents(), event.eventClass) > 0; };
        if (group.eventList.empty() || std::ranges::any_of(group.eventList, isThere))
            return;
        if (EventBaseClass& next = *Chance::OneOf(group.eventList).eventClass; next.CanExecuteEvent())
            events.Begin(next);
    }

    /// Until they stand where they wait.
    void Await(const std::string& person)
    {
        PlayUntil([&person] { return IsWaiting(person); });
    }
    static bool IsWaiting(const std::string& person)
    {
        const SceneObject* const there = World::FindObject(person);
        return there && there->GetComponent<NPCControllerScript>()->IsInteractionShown();
    }

    /// What is explained when it happens for the first time.
    void ReadLessons()
    {
        for (; player.Sees("How to play"); Play(0.5f))
            player.Press("Return");
    }
    void Give(const std::string& person, const std::string& item)
    {
        Hold(item);
        const SceneObject& there = *World::FindObject(person);
        StandAt(there.ToWorld({0, 0, 1.4f}), there.ToWorld({0, 1, 0}));
        Use(there.ToWorld({0, 1, 0}), "Give it");
        Play(0.5f);
    }
};
