#pragma once
#include "game/core/HiddenHand.h"
#include "game/core/HiddenPanel.h"
#include "game/core/StateMachine.h"
#include "game/minigames/GamePrize.h"
#include "game/minigames/InteractMinigame.h"
#include "game/minigames/TimedGame.h"

class GameHost;
class ObstacleObject;

enum class ObstacleCourseState
{
    IDLE,
    STARTING,
    GAMEPLAY,  // and the countdown before it
    ENDING
};

/// One of the courses that may come.
struct ObstacleData
{
    const SceneObject* obstacleTemplate = nullptr;  // its root has an ObstacleObject
    GamePrize prize;
    float playTime = 60;  // seconds
    TalkID failTalk;      // how to get better

    void Describe(Description& description);
};

/// Builds one of the courses on the sand, lets the player run it against the clock, and clears it away.
class ObstacleCourseSystem : public TimedGame, public PrizeGiver
{
public:
    void Describe(Description& description) override;

    void StartGame();
    std::vector<const BuildItem*> GetRewardList() const override;

protected:
    void OnStarted() override;
    void OnFrame() override;
    bool IsBeingPlayed() const override { return isPlaying; }
    void EndPlay() override { stateMachine.ChangeState(ObstacleCourseState::ENDING); }

private:
    void OnStartingEnter();
    void BuildCourse();
    void EnterGameplay();
    void OnGameplayEnter();
    void BeginRun();
    void OnGameplayUpdate();
    void OnGameplayExit();
    void OnEndingEnter();
    void OnEndingExit();
    void DestinationReach() { destinationReached = true; }

    StateMachine<ObstacleCourseState> stateMachine;
    std::vector<ObstacleData> obstacles;
    Ref<SceneObject> freePlay;  // what stands there while nobody runs
    Ref<GameHost> npc;

    const ObstacleData* currentObstacle = nullptr;
    Ref<ObstacleObject> spawnedCourse;
    bool isPlaying = false;  // the time runs, and the player is free
    bool destinationReached = false;
    HiddenPanel hiddenPanel;
    HiddenHand hiddenHand;  // or a few tables would make a bridge to the goal
};
