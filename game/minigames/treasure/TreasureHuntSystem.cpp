/*
 * Runs one treasure hunt after another as a state machine: the fee is taken and the treasures are
 * hidden in IDLE, a fade brings the player to the start in STARTING, the clock runs in GAMEPLAY,
 * and ENDING gives the prize and clears up. One entry of huntDifficulty, held by
 * currentDifficulty, settles fee, number, time and prize of the whole hunt, so another is chosen
 * only between hunts. The counters treasureFound and treasureToFind decide who has won and are
 * still read while ENDING is left.
 */
#include "game/minigames/treasure/TreasureHuntSystem.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/Chest.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/GameHost.h"
#include "game/minigames/MinigameManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <utility>

using enum TreasureHuntState;

void TreasureHuntSystem::Difficulty::Describe(Description& description)
{
    FIELDS(playCost, treasureCount, playtimeDuration, maxRewardAmount, prize);
}
DESCRIBE(TreasureHuntSystem)
{
    TimedGame::Describe(description);
    FIELDS(itemFoundCounter, huntDifficulty, treasure, bonusTime, playerPlayPosition, spawnPosRoot, npcTreasureHunt,
           music);
    OPERATION(InitializeGame);
    OPERATION(TreasureSubmited);
}

void TreasureHuntSystem::OnStarted()
{
    stateMachine.Initialize({
        {IDLE, {}},
        {STARTING, {.onEnter = {this, &TreasureHuntSystem::OnStartingEnter}}},
        {GAMEPLAY,
         {.onEnter = {this, &TreasureHuntSystem::OnGameplayEnter},
          .onUpdate = {this, &TreasureHuntSystem::OnGameplayUpdate},
          .onExit = {this, &TreasureHuntSystem::OnGameplayExit}}},
        {ENDING,
         {.onEnter = {this, &TreasureHuntSystem::OnEndingEnter}, .onExit = {this, &TreasureHuntSystem::OnEndingExit}}},
    });
    // Until OnGameLoaded has made the first offer, currentDifficulty is null. It stays so if the
    // minigame is not available, but then the host is inactive too.
    GameManager::WaitUntilInitialize(this, &TreasureHuntSystem::OnGameLoaded);
}

void TreasureHuntSystem::OnGameLoaded()
{
    const bool isAvailable = MinigameManager::Instance()->isMinigameAvailable(MinigameID::MinigameTreasureHunt);
    npcTreasureHunt->object->SetActive(isAvailable);
    if (isAvailable)
        OfferNextHunt();
}

void TreasureHuntSystem::OfferNextHunt()
{
    // This points into huntDifficulty itself, so that vector must not grow or be replaced while an
    // offer stands.
    currentDifficulty = &Chance::OneOf(huntDifficulty);
    npcTreasureHunt->playCost = static_cast<float>(currentDifficulty->playCost);
}

void TreasureHuntSystem::OnFrame()
{
    stateMachine.Tick();
    TimedGame::OnFrame();
}

// Collects the prizes of every difficulty, not only of the one on offer.
std::vector<const BuildItem*> TreasureHuntSystem::GetRewardList() const
{
    std::vector<const BuildItem*> list;
    for (const Difficulty& difficulty : huntDifficulty)
        difficulty.prize.AddTo(list);
    return list;
}

/// She needs a hand for the treasures and room for the prize. The first time she hears how it goes before she pays.
void TreasureHuntSystem::InitializeGame()
{
    const InventoryManager& inventory = *InventoryManager::Instance();
    if (inventory.hand.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-hand-inventory-full");
    // The amount is rolled only at the end of the hunt, so there must be room for maxRewardAmount
    // before any money is taken.
    if (inventory.globalBag.CheckInventoryIsFull(currentDifficulty->maxRewardAmount))
        return PopupTextManager::Instance()->Refuse("popup-inventory-not-enough");
    const Callback<> begin{this, &TreasureHuntSystem::BeginHunt};
    // Both callbacks are the same, so the hunt begins whichever of them the popup calls.
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::TreasureHunt, begin, begin);
}

void TreasureHuntSystem::BeginHunt()
{
    // Money is checked only here, after the popup. A call while a hunt is running must not take a
    // second fee or hide more treasures.
    if (stateMachine.currentState != IDLE || !npcTreasureHunt->HasEnoughMoney())
        return;
    npcTreasureHunt->TakeFee();
    MinigameManager::Instance()->MinigamePlayed(MinigameID::MinigameTreasureHunt);
    // Must come before STARTING, because PlacePlayerAtStart writes treasureToFind into the
    // counter.
    HideTreasures();
    stateMachine.ChangeState(STARTING);
}

static bool IsFurnished(const SceneObject* place)
{
    constexpr float size = 0.3f, overFloor = 0.05f;
    // The ball has its middle 0.35 above the place and a radius of 0.3, so it reaches from 0.05 to
    // 0.65 and stays clear of the floor.
    const glm::vec3 middle = place->GetPosition() + glm::vec3(0, overFloor + size, 0);
    return !Physics::FindInBall(middle, size, Layers({Layer::Pickable})).empty();
}

/// Not in the player's furniture, unless it is everywhere.
void TreasureHuntSystem::HideTreasures()
{
    std::vector<const SceneObject*> free;
    for (const auto& place : spawnPosRoot->GetChildren())
        free.push_back(place.get());
    // With 10 places, 7 of them furnished, 3 treasures fit into the 3 free ones and the furnished
    // are dropped. For 4 treasures all 10 stay in the draw.
    if (std::ranges::count_if(free, std::not_fn(IsFurnished)) >= currentDifficulty->treasureCount)
        std::erase_if(free, IsFurnished);
    treasureFound = 0;
    // With fewer places than treasures the goal shrinks, else the hunt could not be won: 8
    // treasures and 5 places make 5 to find.
    treasureToFind = std::min(currentDifficulty->treasureCount, static_cast<int>(free.size()));
    for (int i = 0; i < treasureToFind; ++i)
    {
        // The drawn place is swapped to the end and taken off, so none is drawn twice. The
        // reference outlives pop_back, as the list holds only pointers.
        std::swap(Chance::OneOf(free), free.back());
        const SceneObject& place = *free.back();
        free.pop_back();
        World::Instantiate(*treasure->GetTemplate(), {.parent = PlacedObjectStorage::Instance()->object,
                                                      .position = place.GetPosition(),
                                                      .rotation = place.GetRotation()})
            ->GetComponent<PickablesScript>()
            ->LoadedAsPlacedItem();
    }
}

/// Wherever they lie, also where she has thrown them.
std::vector<PickablesScript*> TreasureHuntSystem::FindTreasures() const
{
    std::vector<PickablesScript*> things = PlacedObjectStorage::Instance()->GetThings();
    std::erase_if(things, [this](const PickablesScript* thing) { return thing->itemToPlace != treasure; });
    return things;
}

void TreasureHuntSystem::HighlightTreasurePositions() const
{
    for (const PickablesScript* lying : FindTreasures())
        lying->object->GetComponent<Animator>()->SetTrigger("shine");
}

/// None is left anywhere.
void TreasureHuntSystem::TakeTreasuresAway() const
{
    // OnDisabled may call this when the managers are already gone. FindTreasures needs the
    // storage, so it has to stay behind this check.
    if (PlacedObjectStorage::HasInstance())
        for (const PickablesScript* lying : FindTreasures())
            World::Destroy(lying->object);
    if (InventoryManager::HasInstance())
        InventoryManager::Instance()->DestroyItemTypeAll(treasure->itemID);
    // A treasure put into a chest would otherwise outlast the hunt. Asking for as many as the
    // chest holds leaves none over.
    for (Chest* chest : World::FindAll<Chest>(/*alsoInactive*/ true))
        chest->slots.DestroyItem(treasure->itemID, chest->slots.GetAmount());
}

void TreasureHuntSystem::OnStartingEnter()
{
    hold.Set(true);
    // Either the fade runs through and its two steps follow each other, or onReplaced does both at
    // once. Without that the hunt would be stuck in STARTING with the hold set.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = {this, &TreasureHuntSystem::PlacePlayerAtStart},
                                                  .onFadeOutDone = {this, &TreasureHuntSystem::EnterGameplay},
                                                  .onReplaced = {this, &TreasureHuntSystem::StartInSight},
                                                  .fadeInDur = 1,
                                                  .fadeOutDur = 1,
                                                  .fadeOutType = EaseType::easeInCubic});
}

void TreasureHuntSystem::PlacePlayerAtStart()
{
    constexpr float wholeField = 300;  // metres
    PlayerScript& player = *PlayerScript::Instance();
    player.TeleportPlayer(*playerPlayPosition);
    player.OverrideCameraViewDistance(wholeField);
    SetTimeLeft(currentDifficulty->playtimeDuration);
    UpdateFoundCounterText();
    ShowDisplay(true);
}

void TreasureHuntSystem::EnterGameplay() { stateMachine.ChangeState(GAMEPLAY); }

/// Somebody else has taken the fade.
void TreasureHuntSystem::StartInSight()
{
    PlacePlayerAtStart();
    EnterGameplay();
}

void TreasureHuntSystem::OnGameplayEnter()
{
    HighlightTreasurePositions();
    isQuarterTimeHighlightDue = true;
    // OnGameplayUpdate may already tick during the countdown, but it does nothing until BeginPlay
    // sets isPlaying, so the countdown costs no playing time.
    PlayCountdown("ui-treasure-hunt-go-text", {this, &TreasureHuntSystem::BeginPlay});
}

void TreasureHuntSystem::BeginPlay()
{
    hold.Set(false);
    // Takes back the wide view that PlacePlayerAtStart has set for the countdown.
    PlayerScript::Instance()->OverrideCameraViewDistance(-1);
    GameManager::Instance()->PlayInPlaceOfSceneBGM(music);
    isPlaying = true;
}

void TreasureHuntSystem::OnGameplayUpdate()
{
    if (!isPlaying)
        return;
    SetTimeLeft(GetTimeLeft() - Time::Delta());
    // Of 60 seconds this comes at 15. The flag is cleared only once the time is reached, and then
    // stays cleared, so bonus time that lifts the clock over the quarter again brings no second
    // highlight.
    if (GetTimeLeft() <= currentDifficulty->playtimeDuration / 4 && std::exchange(isQuarterTimeHighlightDue, false))
        HighlightTreasurePositions();
    // A win goes first: the last treasure brought in the frame in which the clock runs out still
    // counts.
    isTimeUp = GetTimeLeft() <= 0 && !IsWon();
    if (isTimeUp || IsWon())
        EndPlay();
}

// Does not end the hunt itself. The last treasure makes IsWon true, and the next OnGameplayUpdate
// sees it.
void TreasureHuntSystem::TreasureSubmited()
{
    ++treasureFound;
    UpdateFoundCounterText();
    SetTimeLeft(GetTimeLeft() + bonusTime);
    HighlightTreasurePositions();
}

void TreasureHuntSystem::UpdateFoundCounterText()
{
    itemFoundCounter->SetText(fmt::format("{}/{}", treasureFound, treasureToFind));
}

void TreasureHuntSystem::OnGameplayExit()
{
    isPlaying = false;
    GameManager::Instance()->ReturnToSceneBGM();
}

void TreasureHuntSystem::OnEndingEnter()
{
    constexpr float timeToRead = 2, timeToGo = 3.5f;
    hold.Set(true);
    if (IsWon())  // hers from now on, whatever happens
    {
        AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
        currentDifficulty->prize.Give(Chance::Whole(1, currentDifficulty->maxRewardAmount + 1));
    }
    ShowWord(isTimeUp ? "ui-treasure-hunt-game-over" : "ui-treasure-hunt-game-over-finish", timeToRead);
    // The word is given 2 seconds, and ENDING is left 1.5 seconds after that.
    CallLater(this, timeToGo, [this] { stateMachine.ChangeState(IDLE); });
}

void TreasureHuntSystem::OnEndingExit()
{
    ShowDisplay(false);
    MinigameManager::Instance()->MinigameStopPlayed(MinigameID::MinigameTreasureHunt);
    TakeTreasuresAway();
    if (IsWon())
        VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialMiniGame);
    hold.Set(false);  // he has her attention now
    AudioManager::Instance()->PlaySFX(IsWon() ? "Claim Reward" : "duck");
    npcTreasureHunt->GameFinished(IsWon());
    // Comes last, since it replaces currentDifficulty and the host's playCost, which belong to the
    // finished hunt until here.
    OfferNextHunt();
}

/// Her scene ends in the middle of a hunt.
void TreasureHuntSystem::OnDisabled()
{
    // In IDLE no treasures lie about and the view is not widened. ENDING still counts as a hunt,
    // because its treasures are taken away only on leaving it.
    if (stateMachine.currentState == IDLE)
        return;
    TakeTreasuresAway();
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->OverrideCameraViewDistance(-1);
}
