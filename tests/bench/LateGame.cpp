/*
 * Prepares and measures a game that is nearly played through. BecomeOwner claims the quests,
 * raises stands, expansions and toy shop to their upper tiers, and saves the result.
 * MeasureLateGame fills the save with chests and things on the ground and times saving and
 * loading. Both begin with EnterCanteen, because the managers they use need a loaded scene, and
 * both close their run with Loop::EndRun.
 */
#include "tests/bench/LateGame.h"

#include "engine/loop/Loop.h"
#include "engine/time/Time.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/extensions/BrellineExpandSceneInstance.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SaveOrders.h"
#include "tests/bench/Median.h"

#include <chrono>
#include <fmt/format.h>

namespace
{
// An odd number of rounds has a single one in the middle.
constexpr int Rounds = 101;
constexpr int Chests = 10, ItemsInAChest = 20, ItemsOnTheGround = 100;

// Adds 10 chests with 20 entries each and 100 things on the canteen's ground to the save in
// memory, so that saving and loading have something to do.
void PlayForWeeks(OfflineDataManager& save)
{
    for (int chest = 0; chest < Chests; ++chest)
    {
        std::vector<ItemDataWithPropertiesSaveData> items;
        for (int slot = 0; slot < ItemsInAChest; ++slot)
            items.push_back({{{fmt::format("item-{}", slot)}, slot}, "red"});
        save.chestDataList.push_back({fmt::format("chest-village-{}", chest), items});
    }
    std::vector<ItemGroundedWithPropertiesSaveData> ground;
    for (int item = 0; item < ItemsOnTheGround; ++item)
        ground.push_back({{{"item-chair"}, glm::vec3(item, 0, -1.37f), glm::vec3(0, item * 3.1f, 0)}, ""});
    save.SaveListItemGround("Canteen", ground);
}

void EnterCanteen()
{
    World::LoadScene("Canteen");
    World::ChangeScenes();
    // Callers reach for the managers right after this, so frames run until the game says that
    // loading is finished.
    while (!GameManager::Instance()->isFinishLoading)
        Loop::RunFrame(Time::PhysicsStep);
}

template <class Work> double MeasureMedian(const Work& work)
{
    std::vector<double> costs;
    for (int round = 0; round < Rounds; ++round)
    {
        const auto start = std::chrono::steady_clock::now();
        work();
        costs.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return Median(costs);
}
}  // namespace

void BecomeOwner()
{
    constexpr float noon = 12;
    EnterCanteen();
    for (const QuestData& data : QuestManager::Instance()->GetAllQuestDatas())
        QuestManager::Instance()->ClaimCompletedQuest(data.quest->QuestID);
    for (const auto& stand : StandManager::Instance()->standsList)
    {
        stand->UnlockStand();
        stand->UnlockStaff();
        stand->AddStaffDuration(StandScript::STAFF_MAXIMUM_DURATION);
        // Ends only because each upgrade brings the stand nearer to its last tier.
        while (stand->HasNextTier())
            stand->UpgradeStandTier();
        stand->stockAmount = 9999;
    }
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 1e6f);
    for (const BrellineExpandClass& expand : BrellineExpandSceneInstance::Instance()->expandTiers)
        BrellineExpandSceneInstance::Instance()->UnlockExpand(expand);
    PopularityRankManager::Instance()->LoadPopularity(1e9f);
    ToyShopDataManager& toyShop = *ToyShopDataManager::Instance();
    // One upgrade for each entry in the stand's tiers: three entries, three calls.
    for (const ToyShopStandData& stand : toyShop.standDataList)
        for (size_t tier = 0; tier < stand.tiers.size(); ++tier)
            toyShop.UpgradeStand(stand.id);
    DayNightManager::Instance()->timeOfDay = noon;
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.isTutorialFinished = save.trashRobotUpgraded = save.stockRobotUpgraded = true;
    save.trashRobotBatteryDur = save.stockRobotBatteryDur = 3600;
    // Has to come before EndRun, while the managers that hold all this progress still belong to a
    // run.
    save.SaveAllData();
    Loop::EndRun();
}

const LateGameCosts& MeasureLateGame()
{
    static LateGameCosts costs;
    // The costs are measured once in a program. A save time above 0 tells that this has happened,
    // and later calls get the same static object without playing again.
    if (costs.save > 0)
        return costs;

    EnterCanteen();
    OfflineDataManager& save = *OfflineDataManager::Instance();
    PlayForWeeks(save);
    // Saving is measured first, so that loading reads back the filled save.
    costs.save = MeasureMedian([&] { save.SaveAllData(); });
    // A round covers reading the data and also handing it to the managers in their load order;
    // places whose manager is not found are passed over.
    costs.load = MeasureMedian(
        [&]
        {
            save.LoadDataOffline();
            for (const auto& place : GetLoadOrder())
                if (ReadsSave* const manager = place.find())
                    save.GiveTo(*manager);
        });
    Loop::EndRun();
    return costs;
}
