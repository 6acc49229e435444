/*
 * Fills the money boxes of the vendors second by second and hands their content over on request.
 * foodVendorList holds the fixed data, while the money and the unlocked state live in save records
 * that GetRecord finds or adds by the name of the id. ReadSave prepares those records, finished
 * quests unlock vendors, and AccrueVendorMoney then adds money to the unlocked ones. Two events
 * tell listeners to look again.
 */
#include "game/extensions/FoodVendorManager.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

DESCRIBE(FoodVendorData) { FIELDS(id, isUnlocked, currMoney, moneyIncreasePerSecond, maxMoney, questIDToUnlock); }

DESCRIBE(FoodVendorManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(foodVendorList, OnVendorUnlocked);
    OPERATION(UnlockFoodVendor);
}

static FoodVendorSaveData& GetRecord(FoodVendorId id)
{
    return FindOrAdd<&FoodVendorSaveData::vendorID>(OfflineDataManager::Instance()->foodVendorList, NameOfValue(id));
}

void FoodVendorManager::OnSingletonReady()
{
    QuestManager::Instance()->OnQuestOver.Add(this, &FoodVendorManager::QuestOverListener);
    ReadSaveIfLate(*this);
    StartRoutine(AccrueVendorMoney());
}

void FoodVendorManager::ReadSave(OfflineDataManager& save)
{
    // Starting money goes only to vendors without a record. This has to come before the unlocking
    // below, which adds a missing record itself and would leave nothing to recognise a new vendor
    // by.
    for (const FoodVendorData& vendor : foodVendorList)
        if (std::ranges::count(save.foodVendorList, NameOfValue(vendor.id), &FoodVendorSaveData::vendorID) == 0)
            GetRecord(vendor.id).currMoney = vendor.currMoney;
    for (const FoodVendorData& vendor : foodVendorList)
        if (vendor.isUnlocked || QuestManager::Instance()->IsCompletedQuestClaimed(vendor.questIDToUnlock))
            UnlockFoodVendor(vendor.id);
}

/// Not when its reward is claimed: the last talk is often held before the closed stall.
void FoodVendorManager::QuestOverListener(const std::string& questID)
{
    for (const FoodVendorData& vendor : foodVendorList)
        if (vendor.questIDToUnlock == questID)
            UnlockFoodVendor(vendor.id);
}

const FoodVendorData* FoodVendorManager::FindVendor(FoodVendorId id) const
{
    const auto found = std::ranges::find(foodVendorList, id, &FoodVendorData::id);
    return found != foodVendorList.end() ? &*found : nullptr;
}

// An id that is not in foodVendorList counts as locked, and the order of the checks avoids adding
// a record for it.
bool FoodVendorManager::IsVendorUnlocked(FoodVendorId id) const { return FindVendor(id) && GetRecord(id).isUnlocked; }

void FoodVendorManager::UnlockFoodVendor(FoodVendorId id)
{
    GetRecord(id).isUnlocked = true;
    // Raised even if the vendor was open already, as happens when a save is read again, so
    // listeners must bear repeats.
    OnVendorUnlocked.Raise(NameOfValue(id));
}

/// A game that is closed earns nothing, nor does one that stands still.
Routine FoodVendorManager::AccrueVendorMoney()
{
    while (true)
    {
        co_await Seconds(1);
        if (!GameManager::HasSceneLoaded() || SceneLoadManager::IsInLoading())
            continue;
        // The limit is checked before the money is added, so the last step can go past it: with a
        // limit of 100 and a rate of 3, 99 becomes 105 and stays there.
        for (const FoodVendorData& vendor : foodVendorList)
            if (FoodVendorSaveData& record = GetRecord(vendor.id);
                record.isUnlocked && record.currMoney < vendor.maxMoney)
                record.currMoney += 2 * vendor.moneyIncreasePerSecond;
        OnMoneyChanged.Raise();
    }
}

float FoodVendorManager::GetFilling(FoodVendorId id) const
{
    const FoodVendorData* const vendor = FindVendor(id);
    return vendor ? GetRecord(id).currMoney / vendor->maxMoney : 0;
}

float FoodVendorManager::ClaimFoodVendorMoney(FoodVendorId id, float minimum)
{
    if (!IsVendorUnlocked(id) || GetRecord(id).currMoney < minimum)
        return -1;
    // The box is emptied completely and the fraction is not paid out: 12.7 gives 12 and leaves 0.
    // Since a refusal is -1, a claim of 0 can be told apart from it.
    const float claimed = std::floor(std::exchange(GetRecord(id).currMoney, 0.0f));
    OnMoneyChanged.Raise();
    return claimed;
}
