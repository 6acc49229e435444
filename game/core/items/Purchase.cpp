/*
 * Handles payment, refusal and the question before a purchase. Buy checks the money, asks if
 * needed, checks again and then runs the callback; it takes no money itself, so the callback has
 * to call Pay. Sell pays out what GetSaleAmount allows.
 */
#include "game/core/items/Purchase.h"

#include "engine/render/StyledText.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/quests/QuestManager.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/UIUtilityManager.h"

/// The town is hers after the tutorial.
std::string Purchase::AdviseWhoIsBroke(CurrencyType lacking)
{
    // Only a lack of Lp can lead to the advice; a lack of tickets does not.
    const bool isBroke = lacking == CurrencyType::Lp && GameManager::Instance()->IsBroke();
    return isBroke && !QuestManager::Instance()->isInTutorial ? "broke-advice" : "";
}

bool Purchase::CanPay(const ItemPrice& price)
{
    // The money is fetched in the currency of the price, since CanBuy compares plain numbers.
    const Buyer player{.money = GameManager::Instance()->GetCurrency(price.moneyType),
                       .popularityLevel = PopularityRankManager::Instance()->currPopularityLevel};
    const BuyAnswer answer = price.CanBuy(player);
    if (answer == BuyAnswer::Yes)
        return true;
    NotifyData reason;
    if (answer == BuyAnswer::TooExpensive)
        reason.SubtextID = AdviseWhoIsBroke(price.moneyType);
    if (answer == BuyAnswer::LevelTooLow)
        reason = {.SubtextID = "buy-unlock-popup-popularity-not-reached",
                  .substituteText = {{"{level}", std::to_string(price.levelRequiredToBuy)}}};
    const bool isPaidInTickets = price.moneyType == CurrencyType::Ticket;
    PopupTextManager::Instance()->Refuse(isPaidInTickets ? "popup-no-ticket" : "popup-no-money", reason);
    return false;
}

void Purchase::Pay(const ItemPrice& price)
{
    // The balance is not checked here, so CanPay has to come first.
    GameManager::Instance()->AddCurrency(price.moneyType, -price.GetBuyPrice());
    AudioManager::Instance()->PlaySFX("buy-item");
}

std::string Purchase::WritePrice(const ItemPrice& price)
{
    const GameManager& money = *GameManager::Instance();
    return TagOf(money.GetCurrencyColor(price.moneyType))
           + money.GetFormattedCurrency(price.moneyType, price.GetBuyPrice(), /*withUnit*/ true) + "</color>";
}

void Purchase::Buy(const Offer& offer, const Callback<>& buy)
{
    if (!CanPay(offer.price))
        return;
    // A small purchase that can be undone goes through without a question.
    const bool isMuch = GameManager::Instance()->IsMuch(offer.price.moneyType, offer.price.GetBuyPrice());
    if (!isMuch && !offer.isForGood)
        return buy();
    // The price and callback are copied, because the answer comes after Buy has returned and the
    // offer may be gone by then.
    const auto buyIfStillPossible = [price = offer.price, buy]
    {
        // The balance may no longer be what it was when the question appeared; if it falls short,
        // CanPay tells her and nothing is bought.
        if (CanPay(price))
            buy();
    };
    std::vector<SubstituteText> contentSubText = offer.contentSubText;
    contentSubText.push_back({"{price}", WritePrice(offer.price)});
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(
        {.titleStringID = offer.titleID,
         .contentStringID = offer.contentID,
         .contentSubText = contentSubText,
         .OnYesBtnClicked = {UIUtilityManager::Instance(), buyIfStillPossible},
         .yesBtnStringID = offer.yesID,
         .beginsOnYes = true,
         .lockInputAndPauseGame = true});
}

float Purchase::GetSaleAmount(const ItemPrice& price)
{
    const float cost = price.GetBuyPrice(), amount = price.GetSellPrice();
    // Something bought for 100 that would sell for 120 in the same currency brings only 10, while
    // one that would sell for 80 brings 80. Prices in different currencies are not compared, and a
    // thing without a buying price keeps its full amount.
    const bool isProfit = cost > 0 && price.moneyTypeSell == price.moneyType && amount > cost;
    return isProfit ? cost * 0.1f : amount;  // nobody gets rich by buying and selling; fish are not for sale
}

void Purchase::Sell(const ItemPrice& price, CurrencyType paidIn)
{
    // The amount is not converted: the caller chooses the currency in which that number is paid.
    GameManager::Instance()->AddCurrency(paidIn, GetSaleAmount(price), /*notify*/ true);
    AudioManager::Instance()->PlaySFX("Sell");
}
