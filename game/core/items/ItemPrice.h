#pragma once
#include "game/core/CurrencyType.h"

#include <optional>

class Description;

/// What somebody has who wants to buy.
struct Buyer
{
    float money = 0;                          // in the currency of the price
    std::optional<int> popularityLevel = {};  // only some prices ask for it
};

enum class BuyAnswer
{
    Yes = 1,
    LevelTooLow = -2,
    TooExpensive = -3,
    LevelUnknown = -99
};

/// What something costs, and what it brings when it is sold.
struct ItemPrice
{
    CurrencyType moneyType = CurrencyType::Lp;
    bool isDifferentByPlatform = false;
    float buyPriceProtected = 0;
    float buyPricePCProtected = 0;
    float buyPriceMobileProtected = 0;
    int levelRequiredToBuy = 0;
    CurrencyType moneyTypeSell = CurrencyType::Lp;
    bool isDifferentByPlatformSell = false;
    float sellPriceProtected = 0;
    float sellPricePCProtected = 0;
    float sellPriceMobileProtected = 0;

    void Describe(Description& description);

    float GetBuyPrice() const;
    float GetSellPrice() const;
    BuyAnswer CanBuy(const Buyer& buyer) const;
};
