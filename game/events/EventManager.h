#pragma once
#include "engine/scene/Managers.h"
#include "game/quests/QuestID.h"
#include "game/save/SaveParts.h"

class EventBaseClass;

enum class EventAvailableTime
{
    AllTheTime,
    DayOnly,
    NightOnly,
    Undefined  // never by themselves
};

struct EventData
{
    Ref<EventBaseClass> eventClass;
    float chances = 0;           // percent of all draws; what is left of 100 means that nothing happens
    float modifiedChances = -1;  // for somebody whom the pupils respect; below 0 the same

    float GetChances() const;

    void Describe(Description& description);
};

/// Events of which one goes on at a time.
struct EventGroup
{
    std::string eventGroupID;  // no other group has it, in any scene
    std::vector<EventData> eventList;
    float interval = 0;                    // seconds between two draws, without those of the events
    bool affectedByBrellineState = false;  // only while the canteen is open
    bool checkSpawnEventAtStart = false;   // whenever she comes
    EventAvailableTime availableTime = EventAvailableTime::AllTheTime;
    float timer = 0;  // until the next draw; if data gives one, that is the time until the very first
    std::string lastVisitor;

    void Describe(Description& description);
    EventBaseClass* PickEvent(float draw) const;
    EventBaseClass* Draw() const;  // hardly ever whoever came last
};

/// Reports those that could never begin, which would block their group for ever, and those that are in two groups.
void LeaveOutFaulty(std::vector<EventGroup>& groups);

/// Lets something happen in its scene now and then.
class EventManager : public SceneInstance<EventManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    static bool IsCanteenReady();                                                  // for visitors
    static bool IsPlayerFree();                                                    // for whoever comes or goes
    bool HasActiveEvent() const;                                                   // somebody needs her
    void FinishAllEvent(EventAvailableTime over = EventAvailableTime::Undefined);  // and all those of the canteen
    void Begin(EventBaseClass& event);                                             // at once
    void EventCleared(EventBaseClass& event);
    const std::vector<EventGroup>& GetGroups() const { return eventGroup; }
    const std::vector<Ref<EventBaseClass>>& GetActiveEvents() const { return activeEvent; }

    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    bool HasBegun() const;
    bool IsOpen(const EventGroup& group) const;
    bool HasActiveEvent(const EventGroup& group) const;
    void GoOn(EventBaseClass& event, const std::string& line, bool isItsTime);
    void BeginNext(EventGroup& group, bool isThereAlready);
    void OnNightStarted() { FinishAllEvent(EventAvailableTime::DayOnly); }
    void OnDayStarted() { FinishAllEvent(EventAvailableTime::NightOnly); }

    QuestID beginsAfter;     // until then she has enough to learn
    float secondsAlone = 0;  // with whoever came last, before anybody else does
    std::vector<EventGroup> eventGroup;
    std::vector<Ref<EventBaseClass>> activeEvent;
    float secondsLeftAlone = 0;
    bool isLoaded = false;
};
