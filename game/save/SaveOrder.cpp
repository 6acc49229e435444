/*
 * Builds the list of steps that copy live state from the managers into the save. From wraps one
 * small function for each manager in a check, so that a step does nothing while its manager is
 * absent, makeshift or not loaded, and the record keeps what it had. The steps only fill the
 * record in memory; whoever runs them has to store it afterwards.
 */
#include "game/save/SaveOrder.h"

#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/extensions/BrellineBaseSystem.h"
#include "game/inventory/ChestSceneInstance.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

// T has to be named by the caller, as it can't be deduced from a lambda. The parameter is a plain
// function pointer, so the lambdas may not capture anything.
template <class T> static SaveStep From(void (*collect)(T& manager, OfflineDataManager& save))
{
    // The pointer is captured by value, for the step outlives this call.
    const auto collectIfLoaded = [collect](OfflineDataManager& save)
    {
        // HasInstance comes first because the other two tests use the instance. Without HasLoaded,
        // a manager that has not yet taken over its part could write its starting values over the
        // player's.
        if (T::HasInstance() && !T::Instance()->isMakeshift && save.HasLoaded(*T::Instance()))
            collect(*T::Instance(), save);
    };
    return {NameOf(typeid(T)), collectIfLoaded};
}

const std::vector<SaveStep>& GetSaveOrder()
{
    // Built at the first call and kept for the run, so the returned reference stays valid.
    static const std::vector<SaveStep> order = {
        From<QuestManager>(
            [](auto& quests, auto& save)
            {
                if (!quests.GetAllQuestDatas().empty())  // else something is wrong with it, and not with the player
                    save.questDataList = quests.SaveQuestData();
            }),
        From<InventoryManager>(
            [](auto& inventory, auto& save)
            {
                // Each list is replaced as a whole, so an item that has left the hand or a bag
                // leaves the record too.
                save.handItemsList = inventory.hand.SaveListItem();
                save.globalBagItemsList = inventory.globalBag.SaveListItem();
                save.questBagItemsList = inventory.questBag.SaveListItem();
                save.maxBagSlot = inventory.globalBag.GetAmount();
            }),
        From<ChestSceneInstance>([](auto& chests, auto& save) { save.MergeChests(chests.SaveListChest()); }),
        From<CooldownManager>([](auto& cooldowns, auto& save) { save.cooldownsList = cooldowns.SaveCooldowns(); }),
        From<PlacedObjectStorage>(
            [](auto& storage, auto& save)
            {
                // Ground items are filed under the scene's name. A scene that does not keep them
                // leaves the record as it is.
                if (storage.saveGroundObjInThisScene)
                    save.SaveListItemGround(World::GetSceneName(), storage.SaveListGroundedItem());
            }),
        From<StandManager>([](auto& stands, auto& save) { save.standsDataList = stands.Save(); }),
        From<BrellineBaseSystem>([](auto& canteen, auto& save)
                                 { save.equippedBrellineBase = canteen.currEquippedBaseID; }),
        From<GameManager>(
            [](auto& game, auto& save)
            {
                save.money = game.GetCurrency(CurrencyType::Lp);
                save.moneyMp = game.GetCurrency(CurrencyType::Crystal);
                save.moneyTicket = game.GetCurrency(CurrencyType::Ticket);
            }),
        From<DayNightManager>([](auto& clock, auto& save) { save.currTime = clock.timeOfDay; }),
        From<PopularityRankManager>(
            [](auto& canteen, auto& save)
            {
                // What an older table of levels let her earn stays hers, for the further one of two records counts.
                save.brellineTotalRating = std::max(save.brellineTotalRating, canteen.totalRating);
            }),
        From<RespectManager>(
            [](auto& respect, auto& save)
            {
                save.studentRespect = respect.GetRespect(RespectType::Student);
                save.teacherRespect = respect.GetRespect(RespectType::Teacher);
            }),
    };
    return order;
}
