#include "game/save/LoadOrder.h"

#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/player/layout/ControlSetupMenu.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

enum class Repetition
{
    EachScene,
    Once  // while it lives: its state is newer than the record
};

template <class T> static LoadStep To(Repetition repetition, void (*load)(T& manager, OfflineDataManager& save))
{
    const auto loadIfThere = [repetition, load](OfflineDataManager& save)
    {
        if (!T::HasInstance() || (repetition == Repetition::Once && save.HasLoaded(*T::Instance())))
            return;
        load(*T::Instance(), save);
        save.NoteLoaded(*T::Instance());
    };
    return {NameOf(typeid(T)), loadIfThere};
}

const std::vector<LoadStep>& GetLoadOrder()
{
    using enum Repetition;
    static const std::vector<LoadStep> order = {
        To<GameManager>(EachScene,
                        [](auto& game, auto& save)
                        {
                            game.SetCurrency(CurrencyType::Lp, save.money);
                            if (save.money < 0)
                                game.SetCurrency(CurrencyType::Lp, 0);
                            game.SetCurrency(CurrencyType::Crystal, save.moneyMp);
                            game.SetCurrency(CurrencyType::Ticket, save.moneyTicket);
                        }),
        To<DayNightManager>(EachScene, [](auto& clock, auto& save) { clock.Load(save.currTime); }),
        To<QuestManager>(Once, [](auto& quests, auto& save) { quests.LoadQuestData(save); }),
        To<GameUIScreensManager>(EachScene, [](auto& screens, auto& save)
                                 { screens.controlSetupMenu->LoadControl(save.controlBtnSaveDataList); }),
        To<CooldownManager>(Once, [](auto& cooldowns, auto& save) { cooldowns.LoadCooldowns(save.cooldownsList); }),
    };
    return order;
}

void LoadNow(const Entity& manager)
{
    if (!GameManager::HasSceneLoaded())
        return;  // its turn is still to come
    for (const LoadStep& step : GetLoadOrder())
        if (step.manager == NameOf(typeid(manager)))
            step.load(*OfflineDataManager::Instance());
}
