/*
 * Runs a fight between two children from arrival to departure. Initialize spawns them, and the
 * routine Meet sends them to their places, waits for them and lets them bow and fight. The list
 * fighters holds who is still taking part; StopAction shortens it while Meet waits, and SendHome
 * ends the play, whether by time, by a catch or from outside.
 */
#include "game/events/obstacles/EventBocilBerantem.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/events/obstacles/BocilBerantem.h"
#include "game/events/obstacles/FightPos.h"

#include <algorithm>
#include <array>
#include <utility>

DESCRIBE(EventBocilBerantem)
{
    ObstacleEvent::Describe(description);
    FIELDS(fightPos, spawnDelay, waitingDuration, fightDuration);
}

/// Different ones, unless there is only one.
template <class List> static std::array<typename List::value_type, 2> TwoOf(const List& list)
{
    // With three entries and first at 2, adding 1 or 2 gives 3 or 4, so index 0 or 1 and never 2
    // again. The list must not be empty.
    const int count = static_cast<int>(list.size()), first = Chance::Whole(0, count);
    return {list[first], list[(first + Chance::Whole(1, count)) % count]};
}

void EventBocilBerantem::Initialize()
{
    ObstacleEvent::Initialize();
    assignedFightPos = Chance::OneOf(fightPos);
    const auto originals = TwoOf(NPCTemplates);
    const auto sides = TwoOf(SpawnPos);
    for (const int fighter : {0, 1})
        fighters.push_back(static_cast<BocilBerantem*>(&Spawn(*originals[fighter], *sides[fighter])));
    play = StartRoutine(Meet());
}

/// Whoever is stopped on the way has no fight, and the other one waits in vain.
Routine EventBocilBerantem::Meet()
{
    fighters.front()->WalkToFight(*assignedFightPos->npcPos.front());
    co_await Seconds(spawnDelay);
    // Somebody is left here, since SendHome stops the routine as soon as the list is empty.
    fighters.back()->WalkToFight(*assignedFightPos->npcPos.back());
    const auto areThere = [this] { return std::ranges::all_of(fighters, &BocilBerantem::IsAtFight); };
    co_await Until(areThere);

    // From now on, catching one of the two sends both home.
    isNPCFighting = fighters.size() == 2;
    if (!isNPCFighting)
        co_await Seconds(waitingDuration);
    for (const Ref<BocilBerantem>& fighter : fighters)
        fighter->Bow();
    const auto haveBowed = [this] { return std::ranges::all_of(fighters, &BocilBerantem::HasBowed); };
    co_await Until(haveBowed);

    if (isNPCFighting)
    {
        BeginFight();
        co_await Seconds(fightDuration);
    }
    SendHome(/*run*/ false);
}

void EventBocilBerantem::BeginFight()
{
    assignedFightPos->StartFight(*fighters.front());
    for (const Ref<BocilBerantem>& fighter : fighters)
        fighter->onFight.Raise();
    CustomerSpawnerScript::Instance()->UsirSemuaCustomer();
}

void EventBocilBerantem::StopAction(BocilBerantem& caught)
{
    caught.GoHome(/*runs*/ true);
    // Out of the list before SendHome, which would otherwise send him off a second time.
    std::erase(fighters, Ref<BocilBerantem>(&caught));
    if (isNPCFighting || fighters.empty())
        SendHome(/*run*/ true);
}

void EventBocilBerantem::SendHome(bool run)
{
    if (play)
        play->Stop();
    isNPCFighting = false;
    assignedFightPos->StopFight();
    // The list is emptied here, so a later call, as from FinishEvent, turns nobody round.
    for (const Ref<BocilBerantem>& fighter : std::exchange(fighters, {}))
        fighter->GoHome(run);
}
