#pragma once
#include "game/core/StateMachine.h"
#include "game/core/audio/AudioID.h"
#include "game/minigames/GamePrize.h"
#include "game/minigames/InteractMinigame.h"
#include "game/minigames/TimedGame.h"

class GameHost;
class PickablesScript;

enum class TreasureHuntState
{
    IDLE,
    STARTING,
    GAMEPLAY,
    ENDING
};

/// Treasures lie hidden all over a place, and the player brings them to their host before the time is over.
class TreasureHuntSystem : public TimedGame, public PrizeGiver
{
public:
    /// How much there is to look for, for how much.
    struct Difficulty
    {
        int playCost = 0;
        int treasureCount = 1;
        float playtimeDuration = 60;  // seconds
        int maxRewardAmount = 1;      // of one thing
        GamePrize prize;

        void Describe(Description& description);
    };

    void Describe(Description& description) override;

    std::vector<const BuildItem*> GetRewardList() const override;

    void InitializeGame();  // she has accepted what the host offers
    void TreasureSubmited();

protected:
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;
    bool IsBeingPlayed() const override { return isPlaying; }
    void EndPlay() override { stateMachine.ChangeState(TreasureHuntState::ENDING); }

private:
    void OnGameLoaded();
    void OfferNextHunt();
    void BeginHunt();
    void HideTreasures();
    void HighlightTreasurePositions() const;
    std::vector<PickablesScript*> FindTreasures() const;
    void TakeTreasuresAway() const;

    void OnStartingEnter();
    void PlacePlayerAtStart();
    void EnterGameplay();
    void StartInSight();
    void OnGameplayEnter();
    void BeginPlay();
    void OnGameplayUpdate();
    void OnGameplayExit();
    void OnEndingEnter();
    void OnEndingExit();
    void UpdateFoundCounterText();
    bool IsWon() const { return treasureFound == treasureToFind; }

    Ref<LanguageText> itemFoundCounter;
    std::vector<Difficulty> huntDifficulty;
    const BuildItem* treasure = nullptr;
    float bonusTime = 0;  // for each that she brings
    Ref<SceneObject> playerPlayPosition;
    Ref<SceneObject> spawnPosRoot;  // its children are where treasures may lie
    Ref<GameHost> npcTreasureHunt;
    AudioID music;

    const Difficulty* currentDifficulty = nullptr;  // that is offered or played
    int treasureToFind = 0, treasureFound = 0;
    bool isPlaying = false, isTimeUp = false;
    bool isQuarterTimeHighlightDue = false;
    StateMachine<TreasureHuntState> stateMachine;
};
