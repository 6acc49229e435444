#include "game/extensions/toyshop/ToyShopDataManager.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>

DESCRIBE(ToyShopDataManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(standDataList, questIDToUnlock, maxMoney, minMoneyToClaim);
    OPERATION(ClaimMoney);
}

void ToyShopDataManager::OnSingletonReady()
{
    const auto unlock = [this](const std::string& questID)
    {
        if (questID == questIDToUnlock)
            UnlockToyShop();
    };
    QuestManager::Instance()->OnQuestClaimed.Add(this, unlock);
    ReadSaveIfLate(*this);
}

void ToyShopDataManager::ReadSave(OfflineDataManager&)
{
    if (QuestManager::Instance()->IsCompletedQuestClaimed(questIDToUnlock))
        UnlockToyShop();
}

bool ToyShopDataManager::IsToyShopUnlocked() const { return OfflineDataManager::Instance()->isToyShopUnlocked; }

void ToyShopDataManager::UnlockToyShop()
{
    if (IsToyShopUnlocked())
        return;
    OfflineDataManager::Instance()->isToyShopUnlocked = true;
    if (const ToyShopStandData& first = standDataList.front(); !first.IsUnlocked())
        UpgradeStand(first.id);
    OnToyShopUnlocked.Raise();
}

const ToyShopStandData& ToyShopDataManager::GetStand(ToyStandId id) const
{
    return *std::ranges::find(standDataList, id, &ToyShopStandData::id);
}

void ToyShopDataManager::UpgradeStand(ToyStandId id)
{
    const ToyShopStandData& stand = GetStand(id);
    if (!stand.GetNextTier())
        return;
    const int tier = stand.GetCurrTier() + 1;
    std::vector<ToyShopStandSaveData>& saved = OfflineDataManager::Instance()->toyShopStandDataList;
    const std::string name = NameOfValue(id);
    if (const auto record = std::ranges::find(saved, name, &ToyShopStandSaveData::standID); record != saved.end())
        record->currTier = tier;
    else
        saved.push_back({name, tier});
    OnToyShopStandUpgraded.Raise(id, tier);
}

void ToyShopDataManager::OnFrame()
{
    if (!IsToyShopUnlocked() || SceneLoadManager::IsInLoading())
        return;
    secondTimer += Time::Delta();
    if (secondTimer < 1)
        return;
    secondTimer -= 1;
    float money = GetMoney();
    for (const ToyShopStandData& stand : standDataList)
        money += stand.GetTicketsPerSecond();
    SetMoney(std::min(money, maxMoney));
}

// The player's record has what waits for her here among what waits at the stalls.
static const std::string ShopInRecord = "ToyShop";

float ToyShopDataManager::GetMoney() const
{
    const std::vector<FoodVendorSaveData>& saved = OfflineDataManager::Instance()->foodVendorList;
    const auto record = std::ranges::find(saved, ShopInRecord, &FoodVendorSaveData::vendorID);
    return record != saved.end() ? record->currMoney : 0;
}

void ToyShopDataManager::SetMoney(float money)
{
    std::vector<FoodVendorSaveData>& saved = OfflineDataManager::Instance()->foodVendorList;
    const auto record = std::ranges::find(saved, ShopInRecord, &FoodVendorSaveData::vendorID);
    if (record != saved.end())
        record->currMoney = money;
    else
        saved.push_back({.vendorID = ShopInRecord, .currMoney = money, .isUnlocked = true});
    OnMoneyChanged.Raise();
}

void ToyShopDataManager::ClaimMoney()
{
    if (!HasMoneyToClaim())
    {
        PopupTextManager::Instance()->ShowTopPopUp("food-vendor-money-below-limit-to-claim");
        AudioManager::Instance()->PlaySFX("duck");
        return;
    }
    const float money = GetMoney();
    SetMoney(0);
    GameManager::Instance()->AddCurrency(CurrencyType::Ticket, money, /*notify*/ true);  // which saves everything
    AudioManager::Instance()->PlaySFX("ReceiveMoney");
    VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialClaimMoney);
}
