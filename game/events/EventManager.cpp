/*
 * Decides when something happens in the scene, and what. Each frame the timer of every group that
 * is open and has nothing going on runs down; when it is over and the player is free, the group
 * draws one event, or none. Begin enters the event in activeEvent, and EventCleared takes it out
 * again, which lets its group go on. The groups share nothing but secondsLeftAlone, which keeps
 * visitors of different groups apart. ReadSave has to come first, as it sorts out the lists and
 * goes on with saved events.
 */
#include "game/events/EventManager.h"

#include "engine/base/Chance.h"
#include "engine/data/Faults.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/RespectManager.h"
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventBaseClass.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/quests/QuestManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>
#include <set>

DESCRIBE(EventData) { FIELDS(eventClass, chances, modifiedChances); }
DESCRIBE(EventGroup)
{
    FIELDS(eventGroupID, eventList, interval, affectedByBrellineState, checkSpawnEventAtStart, availableTime, timer,
           lastVisitor);
}
DESCRIBE(EventManager) { FIELDS(beginsAfter, secondsAlone, eventGroup); }

float EventData::GetChances() const
{
    const bool isRespected = RespectManager::Instance()->IsHighRespect(RespectType::Student);
    // A modified chance of 0 counts as well; only one below 0 leaves the usual one.
    return isRespected && modifiedChances >= 0 ? modifiedChances : chances;
}

/// An entry that has more than what is left of the hundred gets just that.
EventBaseClass* EventGroup::PickEvent(float draw) const
{
    // With chances of 30 and 50, a draw of 60 is too much for the first, leaves 30 and picks the
    // second. A draw of 90 leaves 60 and then 10, and picks nobody.
    for (const EventData& event : eventList)
    {
        if (draw <= event.GetChances())
            return event.eventClass.Get();
        draw -= event.GetChances();
    }
    return nullptr;
}

EventBaseClass* EventGroup::Draw() const
{
    // Whoever is expected needs no luck, and may be the one who came last. If there are several,
    // the first in the list comes.
    for (const EventData& event : eventList)
        if (event.eventClass && event.eventClass->IsExpected())
            return event.eventClass.Get();
    const auto pick = [this] { return PickEvent(Chance::Number(0, 100)); };
    const auto isAgain = [this](const EventBaseClass* event)
    { return event && event->GetVisitor() == lastVisitor && eventList.size() > 1; };
    EventBaseClass* event = pick();
    // After five more draws the same visitor may come after all, so this ends even if nobody else
    // has a chance. A draw that picks nobody stands.
    for (int tries = 0; tries < 5 && isAgain(event); ++tries)
        event = pick();
    return event;
}

void EventManager::OnStarted()
{
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &EventManager::OnNightStarted);
    DayNightManager::Instance()->OnDayStartEvent.Add(this, &EventManager::OnDayStarted);
}

void LeaveOutFaulty(std::vector<EventGroup>& groups)
{
    // One set for all groups: the first entry of an event stays, and a later one is faulty. An
    // incomplete event is not entered, as the check stops before the insert.
    std::set<const EventBaseClass*> known;
    const auto isFaulty = [&known](const EventData& event)
    {
        const bool isComplete = event.eventClass && event.eventClass->IsComplete();
        return !isComplete || !known.insert(event.eventClass.Get()).second;
    };
    for (EventGroup& group : groups)
        if (std::erase_if(group.eventList, isFaulty) > 0)
            ReportDataFault("EventManager: " + group.eventGroupID
                            + " has an event that lacks people or places, or is in another group, too");
}

bool EventManager::IsCanteenReady()
{
    return OfflineDataManager::Instance()->isBrellineOpen && !QuestManager::Instance()->isInTutorial
           && !EventObstacleManager::IsBerantemActive();
}

bool EventManager::HasBegun() const { return QuestManager::Instance()->IsCompletedQuestClaimed(beginsAfter); }

/// Nobody disturbs a talk, a film, a game or a fight.
bool EventManager::IsPlayerFree()
{
    return DialogueSceneInstance::HasPlayerTime() && !GameInputManager::IsContending();
}

bool EventManager::IsOpen(const EventGroup& group) const
{
    const auto now = DayNightManager::IsDay() ? EventAvailableTime::DayOnly : EventAvailableTime::NightOnly;
    // Undefined equals neither day nor night, so such a group is never open and never draws.
    const bool isItsTime = group.availableTime == EventAvailableTime::AllTheTime || group.availableTime == now;
    return isItsTime && (!group.affectedByBrellineState || IsCanteenReady());
}

bool EventManager::HasActiveEvent(const EventGroup& group) const
{
    const auto isActive = [this](const EventData& event)
    { return std::ranges::count(activeEvent, event.eventClass) > 0; };
    return std::ranges::any_of(group.eventList, isActive);
}

void EventManager::OnFrame()
{
    // Before the save is read, neither the timers nor who is already there are known.
    if (!isLoaded || !HasBegun())
        return;
    secondsLeftAlone -= Time::Delta();
    for (EventGroup& group : eventGroup)
    {
        // The timer of a busy or closed group stands still and goes on later from where it was.
        if (HasActiveEvent(group) || !IsOpen(group))
            continue;
        group.timer -= Time::Delta();
        // A timer that has run out stays so while the player is busy, and the draw follows as soon
        // as she is free. If two groups are due in the same frame, the first to begin something
        // sets secondsLeftAlone, and the other has to wait for that.
        if (group.timer > 0 || secondsLeftAlone > 0 || !IsPlayerFree())
            continue;
        BeginNext(group, /*isThereAlready*/ false);
    }
}

/// If anybody comes.
void EventManager::BeginNext(EventGroup& group, bool isThereAlready)
{
    // Set before the draw, so that a draw without a visitor costs a whole interval, too. Otherwise
    // the group would draw again in the next frame until somebody came, and the chances would mean
    // nothing.
    group.timer = group.interval;
    EventBaseClass* const event = group.Draw();
    if (!event || !event->CanExecuteEvent())
        return;
    group.lastVisitor = event->GetVisitor();
    // Has to be known before Begin, since Initialize places people by it.
    event->isThereAlready = isThereAlready;
    Begin(*event);
}

void EventManager::Begin(EventBaseClass& event)
{
    secondsLeftAlone = secondsAlone;
    // Entered before Initialize, so that an event which clears itself in there is found and taken
    // out again.
    activeEvent.push_back(&event);
    event.Initialize();
}

void EventManager::EventCleared(EventBaseClass& event) { std::erase(activeEvent, Ref<EventBaseClass>(&event)); }

bool EventManager::HasActiveEvent() const
{
    // An event that keeps the default of NeedsPlayer, such as the pig, does not count here.
    return std::ranges::any_of(activeEvent, [](const Ref<EventBaseClass>& event) { return event->NeedsPlayer(); });
}

/// What belongs to the canteen ends with each day and each night, and when it closes.
void EventManager::FinishAllEvent(EventAvailableTime over)
{
    // Goes through the groups and not through activeEvent, which shrinks when an event clears
    // itself while it finishes. A group for all times that does not depend on the canteen outlasts
    // both day and night.
    for (const EventGroup& group : eventGroup)
        for (const EventData& event : group.eventList)
            if ((group.affectedByBrellineState || group.availableTime == over)
                && std::ranges::count(activeEvent, event.eventClass) > 0)
                event.eventClass->FinishEvent();
}

/// When somebody comes next, and who came last.
static void ReadGroup(EventGroup& group, const OfflineDataManager& save)
{
    // A saved time is cut to what the data allows now: with a timer of 90 and an interval of 60, a
    // saved 200 becomes 90, and a saved 40 stays.
    if (const auto* saved = FindSaved<&EventGroupTimerData::eventGroupID>(save.eventTimerList, group.eventGroupID))
        group.timer = std::min(saved->timer, std::max(group.timer, group.interval));
    // This second replaces the saved time. It matters if nobody can come at once, for then the
    // draw follows soon after the group opens.
    if (group.checkSpawnEventAtStart)
        group.timer = 1;
    else if (group.timer <= 0)
        group.timer = group.interval;
    if (const auto last = save.lastVisitor.find(group.eventGroupID); last != save.lastVisitor.end())
        group.lastVisitor = last->second;
}

void EventManager::ReadSave(OfflineDataManager& save)
{
    // Must be first: the loops below use eventClass without asking whether it is set.
    LeaveOutFaulty(eventGroup);
    const std::vector<std::string> lines = save.LoadSceneActiveEvents(World::GetSceneName());
    for (EventGroup& group : eventGroup)
    {
        ReadGroup(group, save);
        // One event of a group goes on at most. Once it has begun, further lines that match are
        // passed over, without a Miss; after a Miss the next line still has its turn.
        for (const EventData& event : group.eventList)
            for (const std::string& line : lines)
                if (event.eventClass->IsThisActiveEvent(line) && !HasActiveEvent(group))
                    GoOn(*event.eventClass, line, IsOpen(group));
        if (HasActiveEvent(group))
            group.timer = group.interval;  // nobody follows at their heels
        // who passes by meets them on her way, and not behind her back
        else if (group.checkSpawnEventAtStart && HasBegun() && IsOpen(group))
            BeginNext(group, /*isThereAlready*/ true);
    }
    isLoaded = true;
}

void EventManager::GoOn(EventBaseClass& event, const std::string& line, bool isItsTime)
{
    const bool isStillThere = isItsTime || event.OwesPresent(line);
    if (!isStillThere || !event.CanExecuteEvent())
        return event.Miss(line);
    // Before Begin, because this also sets isThereAlready. A line with nothing but the id leaves
    // that false, and the visitor comes in as if for the first time.
    event.LoadEventPropertyData(line);
    Begin(event);
}

void EventManager::WriteSave(OfflineDataManager& save) const
{
    std::vector<std::string> lines;
    // Asks the events that are not active, too: EventNembak keeps a promise after its visit is
    // over.
    for (const EventGroup& group : eventGroup)
        for (const EventData& event : group.eventList)
            if (const std::string line = event.eventClass ? event.eventClass->SaveEventPropertyData() : "";
                !line.empty())
                lines.push_back(line);
    save.SaveSceneActiveEvents(World::GetSceneName(), lines);

    std::vector<EventGroupTimerData> timers;
    for (const EventGroup& group : eventGroup)
    {
        timers.push_back({group.eventGroupID, group.timer});
        save.lastVisitor[group.eventGroupID] = group.lastVisitor;
    }
    save.SaveEventTimer(timers);
}
