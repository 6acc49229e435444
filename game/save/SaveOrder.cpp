#include "game/save/SaveOrder.h"

#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"

template <class T> static SaveStep From(void (*collect)(T& manager, OfflineDataManager& save))
{
    const auto collectIfLoaded = [collect](OfflineDataManager& save)
    {
        if (T::HasInstance() && !T::Instance()->isMakeshift && save.HasLoaded(*T::Instance()))
            collect(*T::Instance(), save);
    };
    return {NameOf(typeid(T)), collectIfLoaded};
}

const std::vector<SaveStep>& GetSaveOrder()
{
    static const std::vector<SaveStep> order = {
        From<QuestManager>(
            [](auto& quests, auto& save)
            {
                if (!quests.GetAllQuestDatas().empty())  // else something is wrong with it, and not with the player
                    save.questDataList = quests.SaveQuestData();
            }),
        From<CooldownManager>([](auto& cooldowns, auto& save) { save.cooldownsList = cooldowns.SaveCooldowns(); }),
    };
    return order;
}

const std::vector<SaveStep>& GetWorldState()
{
    static const std::vector<SaveStep> worldState = {
        From<GameManager>(
            [](auto& game, auto& save)
            {
                save.money = game.GetCurrency(CurrencyType::Lp);
                save.moneyMp = game.GetCurrency(CurrencyType::Crystal);
                save.moneyTicket = game.GetCurrency(CurrencyType::Ticket);
            }),
        From<DayNightManager>([](auto& clock, auto& save) { save.currTime = clock.timeOfDay; }),
    };
    return worldState;
}
