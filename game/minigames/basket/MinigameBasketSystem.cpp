/*
 * Runs a round at the ball court as a state machine: Idle, StartingGame, InGame, GameOver and Idle
 * again. StartGame checks, holds the player and darkens the screen; SetUpPlayArea then prepares
 * the court and sets the states going. Leaving GameOver darkens the screen once more for
 * FinishGame, which undoes the setup and gives the prize. Throws and baskets come in between
 * through CountThrow and AddScore. The list spawnedBalls serves the rolling back, the clearing up
 * and the check whether a game was left unfinished.
 */
#include "game/minigames/basket/MinigameBasketSystem.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/SwitchObjects.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/basket/BolaBasketScript.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <glm/glm.hpp>

using glm::vec3;

DESCRIBE(MinigameBasketSystem)
{
    TimedGame::Describe(description);
    FIELDS(bolaBasketItem, basketBallPos, startPlayPos, shownInGame, shownBefore, spectators, spectatorCheers,
           scoreCounter, Low, High, rewards, mobilePlayDuration, pcPlayDuration, startDuration, endDuration, OnScore,
           OnThrow, OnManyMisses);
    OPERATION(InteractPlay);
    OPERATION(StartGame);
    OPERATION(AddScore);
}

void MinigameBasketSystem::OnStarted()
{
    // Makes an update that moves on to the next state once this one has lasted long enough. It
    // keeps a copy of the seconds, so a duration changed after OnStarted has no effect.
    const auto after = [this](float seconds, BasketState next)
    {
        const auto goOn = [this, seconds, next]
        {
            if (stateMachine.timeInState >= seconds)
                stateMachine.ChangeState(next);
        };
        return Callback<>(this, goOn);
    };
    using enum BasketState;
    stateMachine.Initialize({
        {Idle, {}},
        {StartingGame,
         {.onEnter = {this, &MinigameBasketSystem::EnterStartingGame},
          .onUpdate = after(startDuration, InGame),
          .onExit = {this, &MinigameBasketSystem::ExitStartingGame}}},
        {InGame,
         {.onEnter = {this, &MinigameBasketSystem::EnterInGame},
          .onUpdate = {this, &MinigameBasketSystem::UpdateInGame}}},
        {GameOver,
         {.onEnter = {this, &MinigameBasketSystem::EnterGameOver},
          .onUpdate = after(endDuration, Idle),
          .onExit = {this, &MinigameBasketSystem::ExitGameOver}}},
    });
}

void MinigameBasketSystem::OnFrame()
{
    // The states go first: if the time runs out in this frame, the round is no longer being played
    // when TimedGame looks at the Menu key.
    stateMachine.Tick();
    TimedGame::OnFrame();
}

/// The button that punches throws, too. The player has had her turn: an empty hand has punched.
void MinigameBasketSystem::OnLateFrame()
{
    if (IsBeingPlayed() && Time::scale > 0 && Input::WasPressedThisFrame("Fire"))
        PlayerScript::Instance()->pickupScript->ThrowHeldObj();
}

void MinigameBasketSystem::InteractPlay()
{
    const Callback<> start{this, &MinigameBasketSystem::StartGame};
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::BasketMinigame, start, start);
}

void MinigameBasketSystem::StartGame()
{
    // The state alone is not enough. It is still Idle while the screen darkens before
    // SetUpPlayArea, and Idle again before FinishGame has cleared the court; in both gaps only
    // hold keeps a second game from starting.
    if (stateMachine.currentState != BasketState::Idle || hold.IsOn())
        return;
    // Both refusals come before hold and MinigamePlayed, so there is nothing to undo when the game
    // does not start.
    if (InventoryManager::Instance()->globalBag.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    if (InventoryManager::Instance()->hand.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-hand-inventory-full");
    hold.Set(true);
    MinigameManager::Instance()->MinigamePlayed(MinigameID::MinigameBasket);
    ChangeInTheDark({this, &MinigameBasketSystem::SetUpPlayArea});
}

void MinigameBasketSystem::SetUpPlayArea()
{
    PlayerScript& player = *PlayerScript::Instance();
    player.TeleportPlayer(*startPlayPos);
    // Has to be read before the switch to an empty slot, as FinishGame selects it again. That
    // there is an empty slot follows from the check of the hand in StartGame.
    slotBefore = player.pickupScript->GetSelected();
    player.pickupScript->TrySwitchItem(InventoryManager::Instance()->hand.FindItem(nullptr));

    PutThingsAside();
    SendPeopleAway();
    SpawnBalls();
    SwitchObjects(shownInGame, true);
    SwitchObjects(shownBefore, false);
    ShowDisplay(true);
    SetScore(0);
    SetTimeLeft(Platform::isPhone ? mobilePlayDuration : pcPlayDuration);
    isTimeUp = false;
    throwsInVain = 0;
    // Comes last, so that the states begin with score, clock, balls and display in place.
    stateMachine.ChangeState(BasketState::StartingGame);
}

/// Nobody walks across the court while it is played on. Whoever is there stands beside it now, also her pet.
void MinigameBasketSystem::SendPeopleAway() const
{
    constexpr float beside = 0.8f;
    const auto [low, high] = playArea->GetBounds();
    for (NavAgent* agent : World::FindAll<NavAgent>())
    {
        const vec3 place = agent->object->GetPosition();
        // Height does not matter here. Whoever is inside keeps x and y and moves past the high z
        // edge: on a court from z = 0 to 10, somebody at z = 4 ends up at 10.8.
        if (place.x > low.x && place.x < high.x && place.z > low.z && place.z < high.z)
            agent->Warp({place.x, place.y, high.z + beside});
    }
}

void MinigameBasketSystem::SpawnBalls()
{
    for (const Ref<SceneObject>& place : basketBallPos)
    {
        // The balls hang under the storage, not under the court, so ClearBalls can only reach them
        // through spawnedBalls.
        SceneObject* const ball =
            World::Instantiate(*bolaBasketItem->GetTemplate(),
                               {.parent = PlacedObjectStorage::Instance()->object, .position = place->GetPosition()});
        ball->GetComponent<PickablesScript>()->OnThrown.Add(this, &MinigameBasketSystem::CountThrow);
        spawnedBalls.push_back(ball);
    }
}

void MinigameBasketSystem::CountThrow()
{
    OnThrow.Raise();
    // Counts when the ball leaves the hand, not when it misses, and AddScore sets it back to 0.
    // Comparing with == raises the event once in a row of misses, at the fourth throw, and not
    // again at the fifth.
    if (++throwsInVain == 4)
        OnManyMisses.Raise();
}

/// The court slopes a little towards whoever plays: balls come back, side by side, to where she sees them.
void MinigameBasketSystem::OnPhysicsStep()
{
    if (!IsBeingPlayed())
        return;
    constexpr float ahead = 2.2f, between = 0.35f;
    const vec3 forward = startPlayPos->GetForward(), right = glm::cross(vec3(0, 1, 0), forward);
    vec3 middle = PlayerScript::Instance()->object->GetPosition() + forward * ahead;
    // The height of the start place stands for the floor. With the player's own height, a jump
    // would change what RollTo takes for a ball on the floor.
    middle.y = startPlayPos->GetPosition().y;
    // Puts the row's middle in front of the player: three balls get -0.35, 0 and 0.35.
    float aside = -between * static_cast<float>(spawnedBalls.size() - 1) / 2;
    for (const Ref<SceneObject>& ball : spawnedBalls)
    {
        if (ball)
            ball->GetComponent<BolaBasketScript>()->RollTo(middle + right * aside);
        // Also counts on for a ball that is gone, so the others keep their places in the row.
        aside += between;
    }
}

// By default the word stays for 2 seconds after shrinking in and begins to fade at 2.8; at 3 the
// start word takes its place.
void MinigameBasketSystem::EnterStartingGame() { ShowWord("basketball-get-ready-text", startDuration - 1); }
void MinigameBasketSystem::ExitStartingGame() { hold.Set(false); }
void MinigameBasketSystem::EnterInGame() { ShowWord("basketball-start-text", 1); }

void MinigameBasketSystem::UpdateInGame()
{
    SetTimeLeft(GetTimeLeft() - Time::Delta());
    // Stays false when the player gives up, for ConfirmAbortGame goes straight to EndPlay.
    // EnterGameOver picks its word by that.
    isTimeUp = GetTimeLeft() <= 0;
    if (isTimeUp)
        EndPlay();
}

void MinigameBasketSystem::EndPlay() { stateMachine.ChangeState(BasketState::GameOver); }

/// What is in the air may still go in.
void MinigameBasketSystem::EnterGameOver()
{
    hold.Set(true);
    ShowWord(isTimeUp ? "basketball-game-over-text" : "ui-treasure-hunt-game-over-finish", endDuration);
}

void MinigameBasketSystem::ExitGameOver() { ChangeInTheDark({this, &MinigameBasketSystem::FinishGame}); }

// Does not ask for the state: a ball that drops in during GameOver still raises the score, and
// FinishGame reads the tier only afterwards.
void MinigameBasketSystem::AddScore()
{
    throwsInVain = 0;
    SetScore(score + 1);
    OnScore.Raise();
    constexpr const char* cheers[] = {"basketCheer1", "basketCheer2", "basketCheer3"};
    // The tier is that of the new score, so the basket that crosses a limit already gets the
    // bigger cheer.
    AudioManager::Instance()->PlaySFX(cheers[GetTier()]);
    for (const Ref<Animator>& spectator : spectators)
        spectator->SetTrigger(spectatorCheers[GetTier()]);
}

void MinigameBasketSystem::SetScore(int newScore)
{
    score = newScore;
    scoreCounter->SetText(std::to_string(score));
}

// With the default limits, 0 to 4 baskets give 0, 5 to 8 give 1, and 9 or more give 2. The result
// is an index into spectatorCheers and rewards, so both need three entries.
int MinigameBasketSystem::GetTier() const { return score <= Low ? 0 : score < High ? 1 : 2; }

/// While the screen is black.
void MinigameBasketSystem::FinishGame()
{
    // Before the old slot is selected again below, so that no ball of the game is left in the hand
    // by then.
    ClearBalls();
    BringThingsBack();
    SwitchObjects(shownInGame, false);
    SwitchObjects(shownBefore, true);
    ShowDisplay(false);
    PlayerScript::Instance()->pickupScript->TrySwitchItem(slotBefore);
    MinigameManager::Instance()->MinigameStopPlayed(MinigameID::MinigameBasket);
    hold.Set(false);

    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
    // The score is still that of this round, as it goes back to 0 only in the next SetUpPlayArea.
    rewards[GetTier()].Give();
    CallLater(this, 1,
              [] { VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialMiniGame); });
}

/// Also what she holds.
void MinigameBasketSystem::ClearBalls()
{
    for (const Ref<SceneObject>& ball : spawnedBalls)
        if (ball)
            World::Destroy(ball.Get());
    spawnedBalls.clear();
    // A ball that was picked up counts as an item in the inventory, so it is removed there by its
    // ID.
    InventoryManager::Instance()->DestroyItemTypeAll(bolaBasketItem->itemID);
}

/// The scene may end in the middle of a game, but what she holds goes with her.
void MinigameBasketSystem::OnDisabled()
{
    // Balls are left in the list only if FinishGame has not run. The inventory is asked for first,
    // because it may be gone already when everything shuts down.
    if (InventoryManager::HasInstance() && !spawnedBalls.empty())
        ClearBalls();
}

std::vector<const BuildItem*> MinigameBasketSystem::GetRewardList() const
{
    std::vector<const BuildItem*> list;
    for (const GamePrize& prize : rewards)
        prize.AddTo(list);
    return list;
}
