#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"

class AdvertisingService;

/// On what occasion a commercial comes.
enum class InterstitialKind
{
    Rewarded,
    InterstitialMiniGame,
    InterstitialScene,
    InterstitialClaimMoney
};

/// The game's only door to commercials. It decides when one comes, and the music waits until it is over.
class VantrellAdsManager : public Singleton<VantrellAdsManager>
{
public:
    void Describe(Description& description) override;

    /// Between two things that the player does. Most requests bring none; `onClosed` is called in any case.
    void ShowInterstitial(InterstitialKind placement, const Callback<>& onClosed = {});

    /// A film that pays whoever watches it to its end. With skipWhenAdsOff it pays at once if isAds is off.
    void ShowRewarded(const Callback<>& onSuccess, const Callback<>& onFail = {}, bool skipWhenAdsOff = false);
    bool IsRewardedAdvertisementReady() const;

    // Each counts a request of its kind, and is true for the one that brings a commercial.
    bool ShouldShowAdsWhenMiniGame();
    bool ShouldShowAdsWhenTeleport();
    bool ShouldShowAdsWhenClaim();

protected:
    void OnSingletonReady() override;

private:
    bool IsInterstitialAdvertisementReady() const;
    bool CountRequest(InterstitialKind placement);
    void ShowAppOpen();

    // So many requests in a row bring none, then one does.
    static constexpr int SCENE_THRESHOLD = 3, MINIGAME_THRESHOLD = 3, CLAIM_THRESHOLD = 4;

    bool isAds = true;  // the player gets commercials that she has not asked for
    AdvertisingService* service = nullptr;
    int sceneCounter = 0, miniGameCounter = 0, claimMoneyCounter = 0;
};
