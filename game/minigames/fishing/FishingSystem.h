#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "game/core/HiddenDisplay.h"
#include "game/core/HiddenHand.h"
#include "game/core/PlayerHold.h"
#include "game/core/StateMachine.h"
#include "game/core/audio/AudioID.h"
#include "game/ui/localisation/TextID.h"

class Animator;
class BuildItem;
class FishingBar;
class FishingRod;
class FishingSpot;
class LanguageText;

enum class FishingState
{
    IDLE,
    STARTFISHING,
    FISHING,
    PULLINGFISH,
    DONEFISHING
};

/// Fishing: the player casts, waits for a bite, pulls while there is one, and fights with the fish.
class FishingSystem : public SceneInstance<FishingSystem>
{
public:
    void Describe(Description& description) override;

    void StartFishing(FishingSpot& spot);
    bool IsPlayed() const { return static_cast<bool>(currentSpot); }
    void FishingInteract();  // she pulls the rod, or reels in

    bool usingGoldenRod = false, usingPremiumBait = false;  // what she fishes with

protected:
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void FadeAndPlacePlayer(bool isEntering, const Callback<>& onClear);
    void TakeRod();
    void PutRodAway();

    void OnStartFishingEnter();
    void OnStartFishingUpdate();

    void OnFishingEnter();
    void OnFishingUpdate();
    void AwaitBite();
    void BeginBite();
    void PullRod();

    void OnPullingFishEnter();
    void OnPullingFishUpdate();
    void OnPullingFishExit();
    void OnFishCaught();
    void OnFishEscaped();

    void EndCast(const std::string& movement);
    void OnDoneFishingEnter();
    void OnDoneFishingUpdate();
    void OnDoneFishingExit();
    void Finish();
    void ResetFishingSystem();

    void MoveHand(const std::string& movement);
    void GiveUp();

    float minFishWaitTime = 0, maxFishWaitTime = 0;  // seconds
    float fishBiteWindow = 0;                        // seconds that a bite lasts
    float nibbleChance = 0;                          // that something only tastes the bait before it ...
    float leastAfterNibble = 0;                      // ... at least so many seconds

    const SceneObject* fishingHand = nullptr;  // with the rod; its triggers play the clips of their names
    Ref<SceneObject> UIFishing;                // while there is something to press
    Ref<LanguageText> fishingButtonText, waitingText;
    Ref<FishingBar> fishingBar;
    AudioID music;
    std::vector<TextID> achievements;  // to which each fish counts

    StateMachine<FishingState> stateMachine;
    Ref<FishingSpot> currentSpot;
    Ref<FishingRod> currentRod;
    Ref<Animator> handAnimation;
    float animationTimer = 0;               // until her hand has done what it does
    float biteTimer = 0;                    // until the next bite
    float nibbleTimer = 0;                  // from the nibble to that; 0 = there is none
    float biteWindowTimer = 0;              // that is left of this one
    const BuildItem* hookedItem = nullptr;  // while it bites, and from then on
    std::string tip;                        // how she gets better

    PlayerHold hold;
    HiddenDisplay hiddenDisplay;
    HiddenHand hiddenHand;
};
