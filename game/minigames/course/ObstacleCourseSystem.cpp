/*
 * Runs a paid obstacle course as a state machine: IDLE, STARTING, GAMEPLAY, ENDING and IDLE again.
 * STARTING takes the fee and fades the screen, behind which BuildCourse sets up a course picked by
 * chance. GAMEPLAY counts down before BeginRun frees the player and starts the clock. ENDING gives
 * the prize if the goal was reached, and leaving it removes the course, restores the place and
 * reports to the host. The flag destinationReached carries the result from the run to that report.
 */
#include "game/minigames/course/ObstacleCourseSystem.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/minigames/GameHost.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/course/ObstacleObject.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <utility>

void ObstacleData::Describe(Description& description) { FIELDS(obstacleTemplate, prize, playTime, failTalk); }

DESCRIBE(ObstacleCourseSystem)
{
    TimedGame::Describe(description);
    FIELDS(obstacles, freePlay, npc);
    OPERATION(StartGame);
}

void ObstacleCourseSystem::OnStarted()
{
    using enum ObstacleCourseState;
    stateMachine.Initialize({
        {IDLE, {}},
        {STARTING, {.onEnter = {this, &ObstacleCourseSystem::OnStartingEnter}}},
        {GAMEPLAY,
         {.onEnter = {this, &ObstacleCourseSystem::OnGameplayEnter},
          .onUpdate = {this, &ObstacleCourseSystem::OnGameplayUpdate},
          .onExit = {this, &ObstacleCourseSystem::OnGameplayExit}}},
        {ENDING,
         {.onEnter = {this, &ObstacleCourseSystem::OnEndingEnter},
          .onExit = {this, &ObstacleCourseSystem::OnEndingExit}}},
    });
    stateMachine.ChangeState(IDLE);
}

void ObstacleCourseSystem::OnFrame()
{
    stateMachine.Tick();
    TimedGame::OnFrame();
}

void ObstacleCourseSystem::StartGame()
{
    if (stateMachine.currentState != ObstacleCourseState::IDLE || !npc->HasEnoughMoney())
        return;
    // Asked before the state changes, because entering STARTING takes the fee: a refused start
    // costs nothing.
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull(1))
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");  // the prize would be lost
    stateMachine.ChangeState(ObstacleCourseState::STARTING);
}

void ObstacleCourseSystem::OnStartingEnter()
{
    npc->TakeFee();
    hold.Set(true);
    MinigameManager::Instance()->MinigamePlayed(MinigameID::MinigameObstacleCourse);
    // Points into the obstacles list, which must not change until OnEndingExit has read failTalk
    // from it.
    currentObstacle = &Chance::OneOf(obstacles);
    // EnterGameplay is given for both ends of the fade, finished or replaced. Otherwise a replaced
    // fade would leave the player held in STARTING with the fee paid.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = {this, &ObstacleCourseSystem::BuildCourse},
                                                  .onFadeOutDone = {this, &ObstacleCourseSystem::EnterGameplay},
                                                  .onReplaced = {this, &ObstacleCourseSystem::EnterGameplay}});
}

/// While the screen is black.
void ObstacleCourseSystem::BuildCourse()
{
    PutThingsAside();
    freePlay->SetActive(false);
    SceneObject* const course =
        World::Instantiate(*currentObstacle->obstacleTemplate, {.parent = object, .position = object->GetPosition()});
    spawnedCourse = course->GetComponent<ObstacleObject>();
    SetTimeLeft(currentObstacle->playTime);
    ShowDisplay(true);
    hiddenPanel.Set(true);
    hiddenHand.Set(true);
    spawnedCourse->PutPlayerAtFlag();
}

void ObstacleCourseSystem::EnterGameplay()
{
    // A fade that was replaced after its dark moment has built the course already, and a second
    // one must not be added.
    if (!spawnedCourse)  // somebody else has taken the fade
        BuildCourse();
    stateMachine.ChangeState(ObstacleCourseState::GAMEPLAY);
}

void ObstacleCourseSystem::OnGameplayEnter()
{
    PlayCountdown("ui-obstacle-course-go-text", {this, &ObstacleCourseSystem::BeginRun});
}

void ObstacleCourseSystem::BeginRun()
{
    hold.Set(false);
    isPlaying = true;
    // Connected only after the countdown, so touching the goal earlier has no effect.
    spawnedCourse->OnReachDestination = {this, &ObstacleCourseSystem::DestinationReach};
}

void ObstacleCourseSystem::OnGameplayUpdate()
{
    // The countdown already belongs to GAMEPLAY; the clock waits here until BeginRun.
    if (!isPlaying)
        return;
    SetTimeLeft(GetTimeLeft() - Time::Delta());
    // If both happen in the same frame the run is won, for OnEndingEnter looks at
    // destinationReached and not at the clock.
    if (GetTimeLeft() <= 0 || destinationReached)
        EndPlay();
}

/// Whoever is pushed into the goal from now on has not reached it.
void ObstacleCourseSystem::OnGameplayExit()
{
    isPlaying = false;
    spawnedCourse->OnReachDestination = {};
}

void ObstacleCourseSystem::OnEndingEnter()
{
    // By default the word begins to fade after 0.8 + 1.7 = 2.5 seconds and is gone at 3, half a
    // second before the screen starts to darken.
    constexpr float secondsToRead = 1.7f, seconds = 3.5f;
    hold.Set(true);
    MinigameManager::Instance()->MinigameStopPlayed(MinigameID::MinigameObstacleCourse);
    if (destinationReached)  // hers from now on, whatever happens
    {
        AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
        currentObstacle->prize.Give();
    }
    ShowWord(destinationReached ? "ui-obstacle-course-game-over" : "ui-obstacle-course-time-over", secondsToRead);
    const auto goOn = [this] { stateMachine.ChangeState(ObstacleCourseState::IDLE); };
    // IDLE is entered only in the dark, so nobody sees OnEndingExit take the course away and move
    // the player.
    CallLater(this, seconds, [this, goOn] { ChangeInTheDark({this, goOn}); });
}

/// She is beside the host again, for where she was there may be nothing to stand on.
void ObstacleCourseSystem::OnEndingExit()
{
    // Switched off first, so that the course is out of the way when TeleportPlayer below snaps the
    // player to the ground.
    spawnedCourse->object->SetActive(false);
    World::Destroy(spawnedCourse->object);
    freePlay->SetActive(true);
    BringThingsBack();
    ShowDisplay(false);
    hiddenPanel.Set(false);
    hiddenHand.Set(false);
    // The place is 1.5 along the host's own z axis, and the player is turned half round from the
    // host's direction.
    PlayerScript::Instance()->TeleportPlayer(npc->object->ToWorld({0, 0.8f, 1.5f}),
                                             npc->object->GetAngles() + glm::vec3(0, 180, 0),
                                             /*applyRotation*/ true, /*snapToGround*/ true);
    hold.Set(false);

    if (destinationReached)
        VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialMiniGame);
    // Set before GameFinished, so that the host has the words of this course when the result
    // arrives.
    npc->failTalk = currentObstacle->failTalk;
    // Hands over the result and clears it in one go, so the next run starts with the goal not
    // reached. Whatever else needs the result has to read it above.
    npc->GameFinished(std::exchange(destinationReached, false));
}

std::vector<const BuildItem*> ObstacleCourseSystem::GetRewardList() const
{
    std::vector<const BuildItem*> list;
    for (const ObstacleData& course : obstacles)
        course.prize.AddTo(list);
    return list;
}
