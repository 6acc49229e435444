/*
 * Drives a robot through a state machine ticked once a frame: idle or on its way home it looks for
 * work, walks there, does it and turns for home again. Subclasses supply the work through
 * FindWork, IsStillNeeded, BeginWork and GoOnWorking, while the walking, the battery and the hours
 * of day and night are handled here. Nothing runs before BeginService starts the machine, once the
 * quest is claimed. The charge lives in the player's record, reached through the member pointers
 * given to the constructor.
 */
#include "game/extensions/robots/Robot.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/pieces/Bar.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/clock/DayNightManager.h"
#include "game/extensions/robots/TrashRobotBatteryPickable.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

using glm::vec3;

DESCRIBE(Upgrades) { FIELDS(addOnObject, bonusSpeed, actionSpeedBoost, batteryDrainReduction); }

void Robot::Describe(Description& description)
{
    FIELDS(unlockQuest, idlePos, distanceToWork, idleCheckInterval, maxBatteryDuration, wakesUpAtNight, upgrade,
           onCharged, canvasBatteryFill, emptyMark, sleepMark);
    OPERATION(GiveBattery);
}

Robot::Robot(float PlayerData_Storage::*batteryDur, bool PlayerData_Storage::*isUpgraded)
    : batteryDur(batteryDur), isUpgraded(isUpgraded)
{
}

void Robot::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animators = object->GetComponentsInChildren<Animator>(/*alsoInactive*/ true);
}

void Robot::OnStarted()
{
    // The event covers a quest claimed while this scene runs, the call after initialising one that
    // was claimed earlier.
    QuestManager::Instance()->OnQuestClaimed.Add(this, &Robot::AppearOnceEarned);
    GameManager::WaitUntilInitialize(this, &Robot::AppearOnceEarned);
}

void Robot::AppearOnceEarned()
{
    const bool isEarned = QuestManager::Instance()->IsCompletedQuestClaimed(unlockQuest);
    object->SetActive(isEarned);
    // AppearOnceEarned runs again with later claims, so this guard keeps BeginService from adding
    // bonusSpeed and the day and night handlers twice.
    if (isEarned && !stateMachine.isStarted)
        BeginService();
}

void Robot::BeginService()
{
    // The exchange sets the flag and returns its old value, so only the first service of all fills
    // the battery; later ones keep the saved charge.
    const bool isNew = !std::exchange(OfflineDataManager::Instance()->*isUpgraded, true);
    SetBattery(isNew ? maxBatteryDuration : GetBattery());  // whoever has built it has filled it up
    for (const Ref<SceneObject>& addOn : upgrade.addOnObject)
        addOn->SetActive(true);
    agent->speed += upgrade.bonusSpeed;
    agent->Warp(idlePos->GetPosition());
    object->SetRotation(idlePos->GetRotation());

    DayNightManager::Instance()->OnDayStartEvent.Add(this, &Robot::OnDayStart);
    DayNightManager::Instance()->OnNightStartEvent.Add(this, &Robot::OnNightStart);
    // The two events tell only of changes to come, so the present hour has to be read once.
    isAwake = DayNightManager::IsDay();

    const StateCallbacks off{.onEnter = {this, [this] { SwitchOff(true); }},
                             .onUpdate = {this, &Robot::WakeUpWhenPossible},
                             .onExit = {this, [this] { SwitchOff(false); }}};
    stateMachine.Initialize(
        {{RobotState::Idle, {.onUpdate = {this, &Robot::WaitForWork}}},
         {RobotState::WalkToWork, {.onUpdate = {this, &Robot::WalkToWork}}},
         {RobotState::Working, {.onEnter = {this, &Robot::BeginWork}, .onUpdate = {this, &Robot::Work}}},
         {RobotState::WalkToIdle, {.onUpdate = {this, &Robot::WalkHome}}},
         {RobotState::Sleep, off},
         {RobotState::OutOfBattery, off}});
    // It already stands at home, but this way ArriveHome sets its facing and chooses between Idle,
    // Sleep and OutOfBattery.
    stateMachine.ChangeState(RobotState::WalkToIdle);
}

void Robot::OnFrame()
{
    if (!stateMachine.isStarted)
        return;
    // The battery comes before the tick, so that a robot which has just run dry does not set out
    // for work in the same frame.
    UseBattery();
    stateMachine.Tick();
    if (GetState() != RobotState::WalkToWork && GetState() != RobotState::WalkToIdle)
        agent->TurnTo(facing);
    Animate("MoveState", std::min(1.0f, glm::length(agent->GetVelocity()) / agent->speed));
    ShowBattery();
}

void Robot::ShowBattery() const
{
    const bool isOff = GetState() == RobotState::Sleep || GetState() == RobotState::OutOfBattery;
    canvasBatteryFill->SetShare(GetBattery() / maxBatteryDuration);
    emptyMark->SetActive(IsEmpty());
    // An empty battery hides the sleep mark, so the two marks never show together.
    sleepMark->SetActive(isOff && !IsEmpty());
}

void Robot::Animate(const std::string& parameter, float value) const
{
    for (Animator* const animator : animators)
        animator->Set(parameter, value);
}

void Robot::WaitForWork()
{
    checkTimer -= Time::Delta();
    if (checkTimer <= 0)
        LookForWork();
}

void Robot::LookForWork()
{
    // A charge or an event may call this at any moment, so a robot that is busy, switched off or
    // not yet in service is left alone.
    const bool isFree = GetState() == RobotState::Idle || GetState() == RobotState::WalkToIdle;
    if (!stateMachine.isStarted || !isFree || IsEmpty())
        return;
    checkTimer = idleCheckInterval;
    walkTarget = FindWork();
    if (walkTarget)
        stateMachine.ChangeState(RobotState::WalkToWork);
}

/// From its own floor, and neither through a wall nor through a counter.
bool Robot::CanReach(const SceneObject& place) const
{
    // Example: a place 0.4 beside the nearest spot and 0.1 above it passes the height test and
    // then needs a clear level ray of 0.4; at 0.25 above it is refused outright. Almost on the
    // spot the ray is left out, since it would have no useful direction.
    constexpr float reach = 0.6f, highestStep = 0.2f, onTheSpot = 0.01f;
    const vec3 overSteps(0, 0.3f, 0);
    const auto beside = agent->FindNearest(place.GetPosition(), reach);
    if (!beside)
        return false;
    const vec3 way = place.GetPosition() - *beside, ahead(way.x, 0, way.z);
    const float distance = glm::length(ahead);
    return std::abs(way.y) < highestStep
           && (distance < onTheSpot || !Physics::CastRay(*beside + overSteps, ahead, distance, fixedLayers));
}

/// True once it stands there, or as near as it can get.
bool Robot::GoTo(const SceneObject& place, float within)
{
    constexpr float slow = 0.1f;
    // Both walks share one agent, so the stopping distance is set with every call: distanceToWork
    // for work, 0 for home.
    agent->stoppingDistance = within;
    agent->SetDestination(place.GetPosition());
    return agent->HasArrived() && glm::length(agent->GetVelocity()) < slow;
}

void Robot::WalkToWork()
{
    // This has to come before walkTarget is dereferenced, as the thing may have vanished on the
    // way.
    if (!IsStillNeeded())
        return GoOn();
    if (!GoTo(*walkTarget, distanceToWork))
        return;
    // Having arrived may only mean as near as it can get, so the reach is tested again before work
    // begins.
    if (CanReach(*walkTarget))
        stateMachine.ChangeState(RobotState::Working);
    else
        GoOn();
}

void Robot::Work()
{
    if (GoOnWorking())
        return;
    hasWorked = true;
    GoOn();
}

void Robot::GoOn()
{
    // The state must change first, because LookForWork acts only in Idle or WalkToIdle.
    stateMachine.ChangeState(RobotState::WalkToIdle);
    if (isAwake)
        LookForWork();
}

void Robot::WalkHome()
{
    if (GoTo(*idlePos, 0))
        ArriveHome();
    else if (isAwake)
        WaitForWork();
}

void Robot::ArriveHome()
{
    facing = idlePos->GetForward();
    // Empty is tested before the hour, so a drained robot lands in OutOfBattery even at night, the
    // state from which GiveBattery can wake it.
    stateMachine.ChangeState(IsEmpty() ? RobotState::OutOfBattery : isAwake ? RobotState::Idle : RobotState::Sleep);
    // The flag is cleared on each arrival, also when it goes to sleep, so no dance is left over
    // for the morning.
    const bool isContent = std::exchange(hasWorked, false) && GetState() == RobotState::Idle;
    Animate("Dance", isContent);
}

void Robot::SwitchOff(bool isOff)
{
    Animate("IsOff", isOff);
    Animate("IsSleeping", isOff);
}

void Robot::WakeUpWhenPossible()
{
    if (!isAwake || IsEmpty())
        return;
    stateMachine.ChangeState(RobotState::Idle);
    checkTimer = 1;  // so that one sees it wake up
}

void Robot::OnNightStart()
{
    isAwake = false;
    CallItADay();
}

/// What it has begun it finishes first.
void Robot::CallItADay()
{
    // A robot in Working is not touched; when it is done, GoOn turns it homeward.
    if (GetState() == RobotState::Idle || GetState() == RobotState::WalkToWork)
        stateMachine.ChangeState(RobotState::WalkToIdle);
}

float Robot::GetBattery() const { return OfflineDataManager::Instance()->*batteryDur; }

void Robot::SetBattery(float seconds)
{
    OfflineDataManager::Instance()->*batteryDur = std::clamp(seconds, 0.0f, maxBatteryDuration);
}

void Robot::UseBattery()
{
    // Only daylight drains it, idle or not. With a batteryDrainReduction of 25, a second costs
    // 0.75.
    if (DayNightManager::IsDay())
        SetBattery(GetBattery() - Time::Delta() * upgrade.GetBatteryUse());
    if (IsEmpty())
        CallItADay();
}

void Robot::GiveBattery(SceneObject* given)
{
    const auto* const battery = given->GetComponent<TrashRobotBatteryPickable>();
    if (!battery)
        return;
    constexpr float full = 0.99f;  // by day it never is more for long
    if (GetBattery() >= full * maxBatteryDuration)
        return PopupTextManager::Instance()->Refuse("trash-robot-battery-full");
    // This only marks it as awake. LookForWork refuses in OutOfBattery, so WakeUpWhenPossible does
    // the rest at a later tick.
    isAwake = isAwake || (wakesUpAtNight && GetState() == RobotState::OutOfBattery);
    // Whatever exceeds the maximum is lost: 5900 plus 600 gives 6000. The charge is read before
    // the held item, which carries it, is destroyed.
    SetBattery(GetBattery() + battery->batteryDuration);
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    OfflineDataManager::Instance()->SaveAllData();
    onCharged.Raise();
    if (isAwake)
        LookForWork();
}
