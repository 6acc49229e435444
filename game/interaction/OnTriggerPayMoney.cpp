/*
 * Takes a fixed sum in one currency and raises an event for either outcome, so that data decides
 * what the money buys. Without enough money nothing is taken.
 */
#include "game/interaction/OnTriggerPayMoney.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/items/Purchase.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(OnTriggerPayMoney)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(type, valueNeeded, OnNotEnoughMoney, notEnoughMoneyStringID, OnMoneyGiven);
}

void OnTriggerPayMoney::CheckAndPayMoney()
{
    GameManager& money = *GameManager::Instance();
    // Exactly the price is enough: 100 pays for 100. An empty text ID drops the popup, but not the
    // event.
    if (money.GetCurrency(type) < valueNeeded)
    {
        if (!notEnoughMoneyStringID.empty())
            PopupTextManager::Instance()->Refuse(notEnoughMoneyStringID,
                                                 {.SubtextID = Purchase::AdviseWhoIsBroke(type)});
        return OnNotEnoughMoney.Raise();
    }
    const SavedAsOne changes;  // the price, and what she has paid for
    money.AddCurrency(type, -valueNeeded);
    OnMoneyGiven.Raise();
}
