/*
 * Offers a spin for a film. The button is there while a rewarded film is ready, and once it has
 * been watched, the store opens and the spin is tried there.
 */
#include "game/shop/store/AdsLootboxScript.h"

#include "engine/scene/Describe.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/shop/GenericShopLootboxScript.h"
#include "game/shop/LootboxController.h"
#include "game/shop/LootboxStoreData.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(AdsLootboxScript)
{
    FIELDS(store, buttonSpin);
    OPERATION(ShowAds);
    OPERATION(OpenLootbox);
}

void AdsLootboxScript::OnFrame()
{
    buttonSpin->SetActive(VantrellAdsManager::Instance()->IsRewardedAdvertisementReady());
}

void AdsLootboxScript::ShowAds()
{
    // Room for one prize is checked before the film starts. The first category and its first case
    // have to exist.
    if (LootboxController::HaveRoom(*store->category.front().caseConfig.front(), 1))
        VantrellAdsManager::Instance()->ShowRewarded({this, &AdsLootboxScript::OnRewardedSpinWatched});
}

void AdsLootboxScript::OpenLootbox() { GameUIScreensManager::Instance()->OpenShopScreen(*store); }

void AdsLootboxScript::OnRewardedSpinWatched()
{
    OpenLootbox();
    World::Find<GenericShopLootboxScript>()->lootboxController->TrySpin();
}
