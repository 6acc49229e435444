/*
 * Claims the money of one vendor when triggered, then pays, saves and shows what follows. A
 * negative answer from the manager means that nothing was taken, and the player gets a refusal
 * instead.
 */
#include "game/extensions/OnTriggerClaimFoodVendorMoney.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

DESCRIBE(OnTriggerClaimFoodVendorMoney)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(vendorID, minMoneyToClaim);
}

void OnTriggerClaimFoodVendorMoney::Execute()
{
    const float claimed = FoodVendorManager::Instance()->ClaimFoodVendorMoney(vendorID, minMoneyToClaim);
    if (claimed < 0)
        return PopupTextManager::Instance()->Refuse("food-vendor-money-below-limit-to-claim");
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, claimed, /*notify*/ true);
    AudioManager::Instance()->PlaySFX("ReceiveMoney");
    // Saved only after the payment, because the claim has already emptied the box: an earlier save
    // would hold neither the money in the box nor that in the purse.
    OfflineDataManager::Instance()->SaveAllData();
    VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialClaimMoney);
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpType::FoodVendor);
}
