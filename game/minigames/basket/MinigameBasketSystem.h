#pragma once
#include "game/core/StateMachine.h"
#include "game/minigames/GamePrize.h"
#include "game/minigames/InteractMinigame.h"
#include "game/minigames/TimedGame.h"

class Animator;

enum class BasketState
{
    Idle,
    StartingGame,
    InGame,
    GameOver
};

/// The ball court: as many baskets as she can in a minute, behind barriers, and a prize whatever her score.
class MinigameBasketSystem : public TimedGame, public PrizeGiver
{
public:
    void Describe(Description& description) override;

    void InteractPlay();  // the first time it is explained
    void StartGame();
    void AddScore();

    std::vector<const BuildItem*> GetRewardList() const override;

    // So that people beside the court can react.
    Event<> OnScore, OnThrow;
    Event<> OnManyMisses;  // she throws again after three of them

protected:
    void OnStarted() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnPhysicsStep() override;
    void OnDisabled() override;

    bool IsBeingPlayed() const override { return stateMachine.currentState == BasketState::InGame; }
    void EndPlay() override;

private:
    void SetUpPlayArea();
    void SendPeopleAway() const;
    void SpawnBalls();
    void CountThrow();
    void ClearBalls();
    void EnterStartingGame();
    void ExitStartingGame();
    void EnterInGame();
    void UpdateInGame();
    void EnterGameOver();
    void ExitGameOver();
    void FinishGame();
    void SetScore(int newScore);
    int GetTier() const;  // of the score: 0 to 2

    const BuildItem* bolaBasketItem = nullptr;
    std::vector<Ref<SceneObject>> basketBallPos;
    Ref<SceneObject> startPlayPos;
    std::vector<Ref<SceneObject>> shownInGame, shownBefore;  // barriers, spectators; the pointer to the court
    std::vector<Ref<Animator>> spectators;
    std::vector<std::string> spectatorCheers;  // triggers of theirs, one for each kind of prize
    Ref<LanguageText> scoreCounter;
    int Low = 4, High = 9;  // up to the one there are small prizes, from the other on big ones
    std::vector<GamePrize> rewards;
    float mobilePlayDuration = 60, pcPlayDuration = 60;
    float startDuration = 3, endDuration = 3;

    StateMachine<BasketState> stateMachine;
    std::vector<Ref<SceneObject>> spawnedBalls;
    int score = 0;
    int throwsInVain = 0;
    int slotBefore = 0;  // that she had chosen
    bool isTimeUp = false;
};
