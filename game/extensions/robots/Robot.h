#pragma once
#include "engine/scene/Event.h"
#include "game/core/StateMachine.h"
#include "game/extensions/robots/Upgrades.h"
#include "game/quests/QuestID.h"
#include "game/save/PlayerData_Storage.h"

class Animator;
class Bar;
class NavAgent;

enum class RobotState
{
    Idle,  // at home
    WalkToWork,
    Working,
    WalkToIdle,
    Sleep,
    OutOfBattery
};

/// Works in the canteen once a quest is claimed. It goes home when there is nothing to do, when night begins, and with
/// the last of its battery, which the player fills up.
class Robot : public Component
{
public:
    void Describe(Description& description) override;

    RobotState GetState() const { return stateMachine.currentState; }
    void GiveBattery(SceneObject* given);  // which the player holds

protected:
    /// Its own members of the player's record.
    Robot(float PlayerData_Storage::*batteryDur, bool PlayerData_Storage::*isUpgraded);

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

    // What it does for a living.
    virtual SceneObject* FindWork() = 0;  // where to go for it; null if there is none
    virtual bool IsStillNeeded() const = 0;
    virtual void BeginWork() = 0;
    virtual bool GoOnWorking() = 0;  // false once it is done

    void LookForWork();  // if it has a charge and nothing to do
    bool CanReach(const SceneObject& place) const;
    void Animate(const std::string& parameter, float value) const;

    Upgrades upgrade;
    std::vector<Animator*> animators;  // of its body, then of its face
    glm::vec3 facing{0, 0, 1};         // where it looks while it stands

private:
    void AppearOnceEarned();
    void BeginService();

    void WaitForWork();
    void WalkToWork();
    void Work();
    void WalkHome();
    void ArriveHome();
    void GoOn();  // with the next work, or home
    bool GoTo(const SceneObject& place, float within);
    void SwitchOff(bool isOff);
    void WakeUpWhenPossible();
    void OnDayStart() { isAwake = true; }
    void OnNightStart();
    void CallItADay();

    float GetBattery() const;
    void SetBattery(float seconds);
    bool IsEmpty() const { return GetBattery() <= 0; }
    void UseBattery();

    void ShowBattery() const;

    QuestID unlockQuest;
    Ref<SceneObject> idlePos;
    float distanceToWork = 0.5f;
    float idleCheckInterval = 5;      // seconds from one look for work to the next
    float maxBatteryDuration = 6000;  // seconds of daylight
    bool wakesUpAtNight = false;      // if it is charged then; it works till morning
    Event<> onCharged;

    Ref<Bar> canvasBatteryFill;
    Ref<SceneObject> emptyMark, sleepMark;  // seen from afar

    float PlayerData_Storage::*batteryDur;
    bool PlayerData_Storage::*isUpgraded;  // since its first day here

    StateMachine<RobotState> stateMachine;
    bool isAwake = false;    // from the morning until the night
    bool hasWorked = false;  // since it was last at home
    float checkTimer = 0;    // seconds until it looks for work
    Ref<SceneObject> walkTarget;
    NavAgent* agent = nullptr;
};
