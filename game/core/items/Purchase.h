#pragma once
#include "engine/base/Callback.h"
#include "game/core/items/ItemPrice.h"
#include "game/ui/localisation/LanguageText.h"

/// How everything is bought and sold in the game.
namespace Purchase
{
bool CanPay(const ItemPrice& price);  // if not, the player is told
void Pay(const ItemPrice& price);     // give first: this saves everything

/// The id of a text for whoever lacks that money because she is broke. Empty for all others.
std::string AdviseWhoIsBroke(CurrencyType lacking);

/// As questions show it: in the colour of its currency.
std::string WritePrice(const ItemPrice& price);

/// What she has chosen to buy.
struct Offer
{
    ItemPrice price;
    bool isForGood = false;  // there is no way back: a stand stays, a surprise box cannot be closed again

    // For the question.
    std::string titleID;
    std::string contentID = "plan-question";  // with {price}
    std::vector<SubstituteText> contentSubText = {};
    std::string yesID = "plan-buy";
};

/// Asks her first if she would spend much, or buy something for good. `buy` comes if she can pay and wants to.
void Buy(const Offer& offer, const Callback<>& buy);

float GetSaleAmount(const ItemPrice& price);
void Sell(const ItemPrice& price, CurrencyType paidIn);  // take the thing first
}  // namespace Purchase
