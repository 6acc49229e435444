/*
 * Leads the player through a cast, from the fade to the water until the fade back. A spot calls
 * StartFishing; in the dark she gets the rod, and then the state machine goes from casting to
 * waiting, to the fight if she pulls during a bite, and to the closing movement. Each state's
 * update decides when to go on, by a timer or by the fill of the bar. The hooked item links the
 * phases: it is set by a bite, kept by a catch and cleared by any failure, and Finish reads the
 * outcome from it. ResetFishingSystem undoes what StartFishing has set.
 */
#include "game/minigames/fishing/FishingSystem.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/input/Input.h"
#include "engine/models/ModelView.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/InPlayersHands.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/minigames/GamePrize.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/fishing/FishingBar.h"
#include "game/minigames/fishing/FishingRod.h"
#include "game/minigames/fishing/FishingSpot.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(FishingSystem)
{
    FIELDS(usingGoldenRod, usingPremiumBait, minFishWaitTime, maxFishWaitTime, fishBiteWindow, nibbleChance,
           leastAfterNibble, fishingHand, UIFishing, fishingButtonText, waitingText, fishingBar, music, achievements);
    OPERATION(FishingInteract);
}

void FishingSystem::OnStarted()
{
    using enum FishingState;
    // IDLE has no callbacks of its own; the way back starts from the exit of DONEFISHING.
    stateMachine.Initialize({
        {IDLE, {}},
        {STARTFISHING,
         {.onEnter = {this, &FishingSystem::OnStartFishingEnter},
          .onUpdate = {this, &FishingSystem::OnStartFishingUpdate}}},
        {FISHING,
         {.onEnter = {this, &FishingSystem::OnFishingEnter}, .onUpdate = {this, &FishingSystem::OnFishingUpdate}}},
        {PULLINGFISH,
         {.onEnter = {this, &FishingSystem::OnPullingFishEnter},
          .onUpdate = {this, &FishingSystem::OnPullingFishUpdate},
          .onExit = {this, &FishingSystem::OnPullingFishExit}}},
        {DONEFISHING,
         {.onEnter = {this, &FishingSystem::OnDoneFishingEnter},
          .onUpdate = {this, &FishingSystem::OnDoneFishingUpdate},
          .onExit = {this, &FishingSystem::OnDoneFishingExit}}},
    });
}

void FishingSystem::OnFrame()
{
    stateMachine.Tick();
    // The game counts as played during the fades, the cast and the closing movement too, but
    // GiveUp ignores the key there.
    if (IsPlayed() && Input::WasPressedThisFrame("Menu"))
        GiveUp();
}

/// Her hand outlives the scene.
void FishingSystem::OnDestroyed() { PutRodAway(); }

void FishingSystem::StartFishing(FishingSpot& spot)
{
    // From here on IsPlayed is true, which keeps other spots from starting until the reset.
    currentSpot = &spot;
    // Otherwise the advice from an earlier cast could turn up at the end of this one.
    tip.clear();
    MinigameManager::Instance()->MinigamePlayed(MinigameID::MinigameFishing);
    hold.Set(true);
    hiddenDisplay.Set(true);
    GameManager::Instance()->PlayInPlaceOfSceneBGM(music);
    FadeAndPlacePlayer(/*isEntering*/ true, {this, [this] { stateMachine.ChangeState(FishingState::STARTFISHING); }});
}

void FishingSystem::FadeAndPlacePlayer(bool isEntering, const Callback<>& onClear)
{
    // The rod comes and goes while the screen is covered. If another fade takes the place of this
    // one, onClear cannot be relied on, so the reset frees the player instead.
    UIUtilityManager::Instance()->FadeTransition(
        {.onFadeInDone = {this, isEntering ? &FishingSystem::TakeRod : &FishingSystem::PutRodAway},
         .onFadeOutDone = onClear,
         .onReplaced = {this, &FishingSystem::ResetFishingSystem},
         .fadeInDur = 0.5f,
         .fadeOutDur = 0.5f,
         .fadeOutType = EaseType::easeInCubic});
}

void FishingSystem::TakeRod()
{
    PlayerScript& player = *PlayerScript::Instance();
    const SceneObject& place = *currentSpot->playerFishingPos;
    player.TeleportPlayer(place);
    hiddenHand.Set(true);
    InPlayersHands::ShowAll(false);
    // As a child of the camera, the hand follows her view.
    SceneObject* const hand = World::Instantiate(*fishingHand, {.parent = player.playerCamera->object});
    handAnimation = hand->GetComponent<Animator>();
    currentRod = hand->GetComponent<FishingRod>();
}

void FishingSystem::PutRodAway()
{
    // On the way back this runs in the dark and again in the reset, and also when the scene goes.
    // The check and the null below make repeating it harmless.
    if (currentRod)
        World::Destroy(currentRod->object);
    currentRod = nullptr;
    hiddenHand.Set(false);
    InPlayersHands::ShowAll(true);
}

void FishingSystem::OnStartFishingEnter()
{
    MoveHand("isCasting");
    currentSpot->lure->SetTrigger("Cast");
    // The line ends at the model within the lure, so it follows the lure's animation.
    currentRod->SetLine(currentSpot->lure->object->FindChild("Model"));
}

void FishingSystem::OnStartFishingUpdate()
{
    // MoveHand has set the timer to the length of the casting clip, so the wait begins when the
    // hand has finished.
    animationTimer -= Time::Delta();
    if (animationTimer <= 0)
        stateMachine.ChangeState(FishingState::FISHING);
}

void FishingSystem::OnFishingEnter()
{
    UIFishing->SetActive(true);
    waitingText->SetStringIDText("fishing-wait");
    fishingButtonText->SetStringIDText("minigame-fishing-pull-rod");
    AwaitBite();
}

void FishingSystem::AwaitBite()
{
    // Also used after a missed bite: the old item is dropped, and the next bite draws a new one.
    hookedItem = nullptr;
    biteWindowTimer = 0;
    biteTimer = Chance::Number(minFishWaitTime, maxFishWaitTime);
    // Counted back from the bite: with 8 seconds to the bite and a nibbleTimer of 3, the nibble
    // comes after 5 seconds. At 0 it never comes, because the bite is checked first.
    nibbleTimer = Chance::Happens(nibbleChance) ? Chance::Number(leastAfterNibble, biteTimer) : 0;
}

void FishingSystem::OnFishingUpdate()
{
    // A running window means that the fish is on the hook; the wait for the next bite stands still
    // meanwhile.
    if (biteWindowTimer > 0)
    {
        biteWindowTimer -= Time::Delta();
        if (biteWindowTimer > 0)
            return;
        waitingText->SetStringIDText("fishing-too-late");
        currentSpot->lure->SetTrigger("Calm");
        return AwaitBite();
    }
    biteTimer -= Time::Delta();
    if (biteTimer <= 0)
        BeginBite();
    else if (biteTimer < nibbleTimer)
    {
        // Cleared so that the nibble shows once. It sets no hooked item, so pulling now is still
        // too early.
        nibbleTimer = 0;
        currentSpot->lure->SetTrigger("Nibble");
    }
}

void FishingSystem::BeginBite()
{
    // What she may catch is settled here, not at the end of the fight.
    hookedItem = currentSpot->GetFishes();
    biteWindowTimer = fishBiteWindow;
    waitingText->SetStringIDText("fishing-bite");
    currentSpot->lure->SetTrigger("Bite");
}

void FishingSystem::FishingInteract()
{
    // One button serves both phases; in the other states a press does nothing.
    if (stateMachine.currentState == FishingState::PULLINGFISH)
        fishingBar->StopPointer();
    else if (stateMachine.currentState == FishingState::FISHING)
        PullRod();
}

void FishingSystem::PullRod()
{
    // There is an item only while the bite window is open. Pulling before that ends the whole
    // cast, with a tip for the next one.
    if (hookedItem)
        return stateMachine.ChangeState(FishingState::PULLINGFISH);
    tip = "fishing-tip-early";
    GiveUp();
}

void FishingSystem::OnPullingFishEnter()
{
    fishingButtonText->SetStringIDText("minigame-fishing-pull-reel");
    handAnimation->Set("isPulling", 1);
    currentSpot->lure->SetTrigger("Fight");
    fishingBar->object->SetActive(true);
    // Sets the fill to one half before the first update looks at it. The fill left by the last
    // fight, 0 or 1, would end this one at once.
    fishingBar->InitializeBar(currentSpot->barDifficulty);
}

void FishingSystem::OnPullingFishUpdate()
{
    // Presses and the turns of the pointer both move the fill, so the fish can also get away while
    // she does nothing.
    if (fishingBar->GetCatch() >= 1)
        OnFishCaught();
    else if (fishingBar->GetCatch() <= 0)
        OnFishEscaped();
}

void FishingSystem::OnPullingFishExit()
{
    handAnimation->Set("isPulling", 0);
    fishingBar->object->SetActive(false);
}

static const std::string& ModelOf(const BuildItem& fish)
{
    // Inactive children are searched too, as the model in a template need not be switched on.
    return fish.GetTemplate()->GetComponentInChildren<ModelView>(/*alsoInactive*/ true)->GetModel();
}

void FishingSystem::OnFishCaught()
{
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
    // Must happen before the reset, which makes the spot forget its table.
    if (currentSpot->isSpecialDrop())
        currentSpot->SpecialRewardClaimed();
    GamePrize::Give(*hookedItem, 1);

    currentSpot->fishJumpFX->Play();
    currentSpot->lure->SetTrigger("Away");
    // The line now leads to the fish at the rod and no longer to the lure. The hooked item stays
    // set, as Finish takes it for the sign of a catch.
    currentRod->Land(ModelOf(*hookedItem));
    EndCast("Catch");
}

void FishingSystem::OnFishEscaped()
{
    PopupTextManager::Instance()->Tell("minigame-fishing-fish-loose", {.SubtextID = "fishing-tip-lost"});
    // The fish that leaps away looks like the one on the hook, so the item may only be cleared
    // afterwards.
    currentSpot->fish->SetModel(ModelOf(*hookedItem));
    currentSpot->lure->SetTrigger("Escape");
    currentRod->SetLine(nullptr);
    hookedItem = nullptr;
    EndCast("Lose");
}

void FishingSystem::MoveHand(const std::string& movement)
{
    handAnimation->SetTrigger(movement);
    // The name serves as trigger and as clip, so both must be called the same in the animator. The
    // states for casting and closing wait for this timer.
    animationTimer = handAnimation->GetClipLength(movement);
}

void FishingSystem::EndCast(const std::string& movement)
{
    // The movement comes first, since DONEFISHING lasts as long as the timer set by it.
    MoveHand(movement);
    stateMachine.ChangeState(FishingState::DONEFISHING);
}

void FishingSystem::OnDoneFishingEnter() { UIFishing->SetActive(false); }

void FishingSystem::OnDoneFishingUpdate()
{
    animationTimer -= Time::Delta();
    if (animationTimer <= 0)
        stateMachine.ChangeState(FishingState::IDLE);
}

// The state is already left, but the spot stays taken until Finish runs after the fade.
void FishingSystem::OnDoneFishingExit() { FadeAndPlacePlayer(/*isEntering*/ false, {this, &FishingSystem::Finish}); }

void FishingSystem::Finish()
{
    // Read before the reset, which clears the item.
    const bool hasCaught = hookedItem;
    ResetFishingSystem();
    // Coming home with nothing brings a message and no advertisement.
    if (!hasCaught)
        return PopupTextManager::Instance()->Tell("minigame-fishing-catch-nothing", {.SubtextID = tip});
    VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialMiniGame);
}

/// Also if the game ends in the middle.
void FishingSystem::ResetFishingSystem()
{
    PutRodAway();
    MinigameManager::Instance()->MinigameStopPlayed(MinigameID::MinigameFishing);
    GameManager::Instance()->ReturnToSceneBGM();
    hookedItem = nullptr;
    // The spot is needed for these two calls, so it is let go after them. With that IsPlayed turns
    // false, and a second reset without a new start would have no spot to work on.
    currentSpot->lure->SetTrigger("Away");
    currentSpot->ResetSpot();
    currentSpot = nullptr;
    hiddenDisplay.Set(false);
    hold.Set(false);
    PlayerScript::Instance()->playerInteractScript->ClearAllTriggerEvents();  // she may go on at once
}

/// She winds in, whatever is on the hook.
void FishingSystem::GiveUp()
{
    // Winding in during the fight counts as losing the fish, with the same message and movements.
    if (stateMachine.currentState == FishingState::PULLINGFISH)
        return OnFishEscaped();
    if (stateMachine.currentState != FishingState::FISHING)
        return;
    // A fish may be biting at this moment; if it stayed set, Finish would take the cast for a
    // catch.
    hookedItem = nullptr;
    currentSpot->lure->SetTrigger("Away");
    currentRod->SetLine(nullptr);
    EndCast("Pull");
}
