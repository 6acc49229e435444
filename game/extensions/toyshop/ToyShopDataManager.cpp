/*
 * Runs the toy shop's business: each second a routine adds the earnings of the stands to a till,
 * and ClaimMoney moves them to the player's currency. The shop opens when its quest is over or
 * when a save shows it as claimed, and both ways lead to UnlockToyShop. Tiers, till and the
 * unlocked flag are kept in the save record, and events tell listeners when they change.
 */
#include "game/extensions/toyshop/ToyShopDataManager.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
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
    FIELDS(standDataList, questIDToUnlock, maxMoney, minMoneyToClaim, OnToyShopUnlocked, OnToyShopStandUpgraded);
    OPERATION(ClaimMoney);
    OPERATION(UnlockToyShop);
}

void ToyShopDataManager::OnSingletonReady()
{
    const auto unlock = [this](const std::string& questID)
    {
        if (questID == questIDToUnlock)
            UnlockToyShop();
    };
    QuestManager::Instance()->OnQuestOver.Add(this, unlock);
    ReadSaveIfLate(*this);
    StartRoutine(TicketAccrualRoutine());
}

void ToyShopDataManager::ReadSave(OfflineDataManager&)
{
    if (QuestManager::Instance()->IsCompletedQuestClaimed(questIDToUnlock))
        UnlockToyShop();
}

bool ToyShopDataManager::IsToyShopUnlocked() const { return OfflineDataManager::Instance()->isToyShopUnlocked; }

void ToyShopDataManager::UnlockToyShop()
{
    // The quest's end and a reading of the save may both lead here, so the guard keeps the
    // unlocking to one time.
    if (IsToyShopUnlocked())
        return;
    OfflineDataManager::Instance()->isToyShopUnlocked = true;
    // The check keeps a first stand that is already unlocked from rising a tier for free.
    if (const ToyShopStandData& first = standDataList.front(); !first.IsUnlocked())
        UpgradeStand(first.id);
    OnToyShopUnlocked.Raise();
}

const ToyShopStandData& ToyShopDataManager::GetStand(ToyStandId id) const
{
    // The id must be in standDataList; unlike GetToyShopModelData, this has no null to answer
    // with.
    return *std::ranges::find(standDataList, id, &ToyShopStandData::id);
}

void ToyShopDataManager::UpgradeStand(ToyStandId id)
{
    const ToyShopStandData& stand = GetStand(id);
    if (!stand.GetNextTier())
        return;
    // A locked stand counts as -1, so its first upgrade writes 0, which means unlocked.
    const int tier = stand.GetCurrTier() + 1;
    std::vector<ToyShopStandSaveData>& saved = OfflineDataManager::Instance()->toyShopStandDataList;
    FindOrAdd<&ToyShopStandSaveData::standID>(saved, NameOfValue(id)).currTier = tier;
    OnToyShopStandUpgraded.Raise(id, tier);
}

/// What waits for the player here, in her record among what waits at the stalls of the town.
static float& GetMoneyInRecord()
{
    return FindOrAdd<&FoodVendorSaveData::vendorID>(OfflineDataManager::Instance()->foodVendorList, "ToyShop")
        .currMoney;
}

float ToyShopDataManager::GetMoney() const { return GetMoneyInRecord(); }

void ToyShopDataManager::SetMoney(float money)
{
    GetMoneyInRecord() = money;
    OnMoneyChanged.Raise();
}

/// A game that is closed earns nothing, nor does one that stands still.
Routine ToyShopDataManager::TicketAccrualRoutine()
{
    while (true)
    {
        co_await Seconds(1);
        if (!IsToyShopUnlocked() || SceneLoadManager::IsInLoading())
            continue;
        // Summing up first means one OnMoneyChanged a second, whatever the number of stands. The
        // till stops at its limit: 95 plus 8 with a maxMoney of 100 leaves 100.
        float money = GetMoney();
        for (const ToyShopStandData& stand : standDataList)
            money += stand.GetTicketsPerSecond();
        SetMoney(std::min(money, maxMoney));
    }
}

void ToyShopDataManager::ClaimMoney()
{
    if (!HasMoneyToClaim())
        return PopupTextManager::Instance()->Refuse("food-vendor-money-below-limit-to-claim");
    const float money = GetMoney();
    // The till must be empty before AddCurrency saves, or the record would hold the same tickets
    // twice.
    SetMoney(0);
    GameManager::Instance()->AddCurrency(CurrencyType::Ticket, money, /*notify*/ true);  // which saves everything
    AudioManager::Instance()->PlaySFX("ReceiveMoney");
    VantrellAdsManager::Instance()->ShowInterstitial(InterstitialKind::InterstitialClaimMoney);
}
