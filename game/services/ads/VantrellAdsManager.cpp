/*
 * Stands between the game and the AdvertisingService found among its child objects. An
 * interstitial must get past the isAds switch, the service's readiness and a counter for its
 * occasion, while a rewarded film needs only a ready service. The music is then paused, and the
 * service receives a callback that runs the caller's own and resumes the music. A request that is
 * turned down answers its caller at once, so whatever waits for the callback can go on.
 */
#include "game/services/ads/VantrellAdsManager.h"

#include "engine/platform/GameWindow.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/services/ads/AdvertisingService.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(VantrellAdsManager)
{
    Singleton::Describe(description);
    FIELDS(isAds);
}

void VantrellAdsManager::OnSingletonReady()
{
    // Inactive objects are searched too, since a service may be a window that is hidden until it
    // has something to show. If none is found, service stays null and the readiness checks answer
    // false.
    service = object->GetComponentInChildren<AdvertisingService>(/*alsoInactive*/ true);
    GameWindow::resumed.Add(this, &VantrellAdsManager::ShowAppOpen);
}

bool VantrellAdsManager::IsRewardedAdvertisementReady() const { return service && service->IsRewardedReady(); }
bool VantrellAdsManager::IsInterstitialAdvertisementReady() const { return service && service->IsInterstitialReady(); }

// True only on the step that wraps the counter to 0. With a threshold of 3 it goes 1, 2, 3, 0, so
// the fourth request brings a commercial, then the eighth.
static bool Count(int& counter, int threshold)
{
    counter = counter < threshold ? counter + 1 : 0;
    return counter == 0;
}

bool VantrellAdsManager::ShouldShowAdsWhenMiniGame() { return Count(miniGameCounter, MINIGAME_THRESHOLD); }
bool VantrellAdsManager::ShouldShowAdsWhenTeleport() { return Count(sceneCounter, SCENE_THRESHOLD); }
bool VantrellAdsManager::ShouldShowAdsWhenClaim() { return Count(claimMoneyCounter, CLAIM_THRESHOLD); }

bool VantrellAdsManager::CountRequest(InterstitialKind placement)
{
    switch (placement)
    {
    case InterstitialKind::InterstitialMiniGame: return ShouldShowAdsWhenMiniGame();
    case InterstitialKind::InterstitialScene: return ShouldShowAdsWhenTeleport();
    case InterstitialKind::InterstitialClaimMoney: return ShouldShowAdsWhenClaim();
    default: return false;
    }
}

void VantrellAdsManager::ShowInterstitial(InterstitialKind placement, const Callback<>& onClosed)
{
    // CountRequest comes last because it moves a counter: requests made while ads are off or none
    // is ready are not counted.
    if (!isAds || !IsInterstitialAdvertisementReady() || !CountRequest(placement))
        return onClosed();
    const auto goOn = [onClosed]
    {
        onClosed();
        AudioManager::Instance()->ResumeBGM();
    };
    AudioManager::Instance()->PauseBGM();
    service->ShowInterstitial({this, goOn});
}

void VantrellAdsManager::ShowRewarded(const Callback<>& onSuccess, const Callback<>& onFail, bool skipWhenAdsOff)
{
    if (skipWhenAdsOff && !isAds)
        return onSuccess();
    const auto goOn = [onSuccess, onFail](bool isEarned)
    {
        (isEarned ? onSuccess : onFail)();
        AudioManager::Instance()->ResumeBGM();
        if (!isEarned)
            PopupTextManager::Instance()->Refuse("ad-fail");
    };
    // Takes the same path as a film that was not earned, so onFail runs and the player is told.
    if (!IsRewardedAdvertisementReady())
        return goOn(false);
    AudioManager::Instance()->PauseBGM();
    service->ShowRewarded({this, goOn});
}

void VantrellAdsManager::ShowAppOpen()
{
    if (isAds && service && service->IsAppOpenReady())
        service->ShowAppOpen();
}
