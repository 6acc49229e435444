/*
 * Picks the price that holds on this platform and decides whether a buyer can have it. Buying and
 * selling have separate platform switches, so one may differ while the other does not.
 */
#include "game/core/items/ItemPrice.h"

#include "engine/data/Describe.h"
#include "engine/platform/Platform.h"

DESCRIBE(ItemPrice)
{
    FIELDS(moneyType, isDifferentByPlatform, buyPriceProtected, buyPricePCProtected, buyPriceMobileProtected,
           levelRequiredToBuy, moneyTypeSell, isDifferentByPlatformSell, sellPriceProtected, sellPricePCProtected,
           sellPriceMobileProtected);
}

float ItemPrice::GetBuyPrice() const
{
    if (!isDifferentByPlatform)
        return buyPriceProtected;
    return Platform::isPhone ? buyPriceMobileProtected : buyPricePCProtected;
}

float ItemPrice::GetSellPrice() const
{
    if (!isDifferentByPlatformSell)
        return sellPriceProtected;
    return Platform::isPhone ? sellPriceMobileProtected : sellPricePCProtected;
}

BuyAnswer ItemPrice::CanBuy(const Buyer& buyer) const
{
    // The level is judged before the money, so whoever lacks both hears of the level. A required
    // level of 0 or less asks for none.
    if (levelRequiredToBuy > 0)
    {
        if (!buyer.popularityLevel)
            return BuyAnswer::LevelUnknown;
        if (*buyer.popularityLevel < levelRequiredToBuy)
            return BuyAnswer::LevelTooLow;
    }
    // Having exactly the price is enough.
    return buyer.money >= GetBuyPrice() ? BuyAnswer::Yes : BuyAnswer::TooExpensive;
}
