/*
 * Lets the recorded stands sell a little food at fixed intervals and pays the player for it.
 * OnFrame measures the time and calls PayPassiveIncome, which works on standsDataList in the save,
 * not on objects in the scene. Quests and popularity levels come in as events: FollowQuests brings
 * the records up to date, and FollowLevel announces new plans. The money is paid at once, but its
 * message may wait, so untoldIncome gathers what has not been told yet.
 */
#include "game/extensions/BrellinePassiveManager.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/canteen/StandData.h"
#include "game/canteen/StandManager.h"
#include "game/core/EarningsFactors.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/RangeRandom.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"

#include <algorithm>
#include <utility>

DESCRIBE(BrellinePassiveManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(stands, passiveIncomeInterval, passiveIncomeModifier, randomStockReductionPerStand,
           passivePopularityLevelModifier);
}

void BrellinePassiveManager::OnSingletonReady()
{
    QuestManager::Instance()->OnQuestClaimed.Add(this, &BrellinePassiveManager::FollowQuests);
    PopularityRankManager::Instance()->OnLevelUp.Add(this, &BrellinePassiveManager::FollowLevel);
    ReadSaveIfLate(*this);
}

void BrellinePassiveManager::ReadSave(OfflineDataManager&) { FollowQuests(); }

/// A quest can open a stand or bring its staff while nobody is there.
void BrellinePassiveManager::FollowQuests()
{
    std::vector<StandSaveData>& records = OfflineDataManager::Instance()->standsDataList;
    for (const StandData* stand : stands)
    {
        // Held by value, because FindOrAdd may enlarge the very list that FindSaved has just
        // looked into.
        const StandSaveData now = stand->Restore(FindSaved<&StandSaveData::standID>(records, stand->standID));
        FindOrAdd<&StandSaveData::standID>(records, stand->standID) = now;
    }
}

void BrellinePassiveManager::FollowLevel()
{
    const int level = PopularityRankManager::Instance()->currPopularityLevel;
    const std::vector<StandSaveData>& records = OfflineDataManager::Instance()->standsDataList;
    const auto hasNewPlans = [&](const StandData* stand)
    {
        const StandSaveData* const record = FindSaved<&StandSaveData::standID>(records, stand->standID);
        return stand->IsOpenedFurtherBy(level, stand->GetTierIn(record));
    };
    // One stand with new plans is enough, so a level brings one announcement at most.
    if (std::ranges::any_of(stands, hasNewPlans))
        StandManager::TellOfNewPlans();
}

void BrellinePassiveManager::OnFrame()
{
    const bool isOpen = OfflineDataManager::Instance()->isBrellineOpen && DayNightManager::IsDay();
    // The timer stops here but keeps its value: 12 seconds gathered before nightfall still count
    // the next day.
    if (!isOpen || !GameManager::HasSceneLoaded() || SceneLoadManager::IsInLoading())
        return;
    passiveIncomeTimer += Time::Delta();
    if (passiveIncomeTimer < passiveIncomeInterval)
        return;
    // Whatever exceeds the interval is dropped, so even a very long frame pays only once.
    passiveIncomeTimer = 0;
    PayPassiveIncome();
}

void BrellinePassiveManager::PayPassiveIncome()
{
    const glm::vec2 range = randomStockReductionPerStand;
    float takings = 0;
    int sellingStands = 0;
    for (StandSaveData& stand : OfflineDataManager::Instance()->standsDataList)
    {
        // Stock below range.x would put the lower limit above the upper one, which is capped by
        // the stock further down.
        const bool hasFood = stand.stockAmount > 0 && stand.stockAmount >= range.x;
        const bool hasStaff = stand.isStaffUnlocked && stand.staffDur > 0;
        if (stand.currTier < 0 || !hasFood || !hasStaff)
            continue;
        const int units = RangeRandom::RandomInt({range.x, std::min(range.y, static_cast<float>(stand.stockAmount))});
        stand.stockAmount -= units;
        // Staff time falls by a whole interval but not below zero: 15 seconds left with an
        // interval of 20 become exactly 0. That brings the popup, and from the next payment on the
        // stand is passed over.
        stand.staffDur = std::max(0.0f, stand.staffDur - passiveIncomeInterval);
        if (stand.staffDur == 0)
            OneTimePopUpManagers::Instance()->ShowPopUp(OneTimePopUpType::GajiStaffAbis);
        takings += stand.currPrice * static_cast<float>(units);
        ++sellingStands;
    }
    // Without a sale there is neither a message nor any rating.
    if (sellingStands == 0)
        return;

    const float total = takings * passiveIncomeModifier * EarningsFactors;
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, total);
    untoldIncome += total;
    PopupTextManager::Instance()->WhenPlayerHasTime({this, &BrellinePassiveManager::TellPassiveIncome});
    PopularityRankManager::Instance()->AddRatingPassive(passivePopularityLevelModifier, sellingStands);
}

/// All that has come in while she had no time, in one line.
void BrellinePassiveManager::TellPassiveIncome()
{
    // Payments of 800 and 1200 made during one wait are told together as 2000. The exchange below
    // sets the sum back to 0, so a further call that was still waiting ends here.
    if (untoldIncome == 0)
        return;
    const std::string told = GameManager::Instance()->GetFormattedCurrency(
        CurrencyType::Lp, std::exchange(untoldIncome, 0.0f), /*withUnit*/ true);
    PopupTextManager::Instance()->TellGain("get-brelline-passive-income",
                                           {.kind = NotifyKind::LP, .substituteText = {{"{money}", told}}});
}
