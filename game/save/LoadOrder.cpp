/*
 * Hands the stored record to the managers when a scene starts. GetLoadOrder keeps one list of
 * steps, which runs from money and clock through quests and bags to the things lying in the scene.
 * To wraps each loader with the same check and notes in the save who has taken over, which later
 * decides whose state is written back. LoadNow picks a single step from the same list for a
 * manager that comes after the scene has loaded.
 */
#include "game/save/LoadOrder.h"

#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/extensions/BrellineBaseSystem.h"
#include "game/extensions/BrellineExpandSceneInstance.h"
#include "game/extensions/TrashManager.h"
#include "game/inventory/ChestSceneInstance.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/player/layout/ControlSetupMenu.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

enum class Repetition
{
    EachScene,
    Once  // while it lives: its state is newer than the record
};

// Turns a typed loader into a step that needs no type. The loaders below capture nothing, so they
// convert to plain function pointers.
template <class T> static LoadStep To(Repetition repetition, void (*load)(T& manager, OfflineDataManager& save))
{
    // Both values are captured by copy, because the step outlives this call.
    const auto loadIfThere = [repetition, load](OfflineDataManager& save)
    {
        // HasInstance comes first, since the instance is dereferenced right after it. A Once
        // manager is loaded again only after ReplaceRecord has emptied the list of loaded
        // managers.
        if (!T::HasInstance() || (repetition == Repetition::Once && save.HasLoaded(*T::Instance())))
            return;
        load(*T::Instance(), save);
        // Noted only after loading: a save that comes in between does not ask a manager that is
        // half filled.
        save.NoteLoaded(*T::Instance());
    };
    return {NameOf(typeid(T)), loadIfThere};
}

const std::vector<LoadStep>& GetLoadOrder()
{
    using enum Repetition;
    // Built at the first call and then kept, so the returned reference stays valid.
    static const std::vector<LoadStep> order = {
        To<GameManager>(EachScene,
                        [](auto& game, auto& save)
                        {
                            game.SetCurrency(CurrencyType::Lp, save.money);
                            // A debt is not carried into the scene: -20 becomes 0.
                            if (save.money < 0)
                                game.SetCurrency(CurrencyType::Lp, 0);
                            game.SetCurrency(CurrencyType::Crystal, save.moneyMp);
                            game.SetCurrency(CurrencyType::Ticket, save.moneyTicket);
                        }),
        To<DayNightManager>(EachScene, [](auto& clock, auto& save) { clock.Load(save.currTime); }),
        To<QuestManager>(Once, [](auto& quests, auto& save) { quests.LoadQuestData(save); }),
        To<InventoryManager>(Once,
                             [](auto& inventory, auto& save)
                             {
                                 // A new player's record says 50, which gives 100 slots here; a
                                 // stored 120 stays 120.
                                 constexpr int smallestBag = 100;
                                 for (ItemSlots* bag : {&inventory.globalBag, &inventory.questBag})
                                     bag->SetAmount(std::max(save.maxBagSlot, smallestBag));
                                 inventory.hand.LoadListItem(save.handItemsList);
                                 inventory.globalBag.LoadListItem(save.globalBagItemsList);
                                 inventory.questBag.LoadListItem(save.questBagItemsList);
                             }),
        To<GameUIScreensManager>(EachScene, [](auto& screens, auto& save)
                                 { screens.controlSetupMenu->LoadControl(save.controlBtnSaveDataList); }),
        To<CooldownManager>(Once, [](auto& cooldowns, auto& save) { cooldowns.LoadCooldowns(save.cooldownsList); }),
        To<StandManager>(EachScene, [](auto& stands, auto& save) { stands.Load(save.standsDataList); }),
        To<PopularityRankManager>(Once,
                                  [](auto& canteen, auto& save) { canteen.LoadPopularity(save.brellineTotalRating); }),
        To<RespectManager>(EachScene,
                           [](auto& respect, auto& save)
                           {
                               respect.SetRespect(RespectType::Student, save.studentRespect);
                               respect.SetRespect(RespectType::Teacher, save.teacherRespect);
                           }),
        To<TrashManager>(EachScene, [](auto& litter, auto&) { litter.Load(); }),
        To<ChestSceneInstance>(EachScene, [](auto& chests, auto& save) { chests.LoadListChest(save.chestDataList); }),
        To<BrellineBaseSystem>(EachScene, [](auto& canteen, auto& save) { canteen.Load(save.equippedBrellineBase); }),
        To<BrellineExpandSceneInstance>(EachScene, [](auto& canteen, auto&) { canteen.Initialise(); }),
        To<PlacedObjectStorage>(EachScene,
                                [](auto& things, auto& save) {
                                    things.LoadListGroundedItem(save.GetListItemGroundThisScene(World::GetSceneName()));
                                }),
    };
    return order;
}

// The step keeps its own check, so a Once manager that has its part already is left alone.
void LoadNow(const Entity& manager)
{
    if (!GameManager::HasSceneLoaded())
        return;  // its turn is still to come
    // Names must match exactly. A manager that is not in the list gets nothing, without any
    // message.
    for (const LoadStep& step : GetLoadOrder())
        if (step.manager == NameOf(typeid(manager)))
            step.load(*OfflineDataManager::Instance());
}
