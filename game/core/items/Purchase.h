#pragma once
#include "engine/base/Callback.h"

#include <string>

enum class CurrencyType;
struct ItemPrice;

/// How everything is bought and sold in the game.
namespace Purchase
{
bool CanPay(const ItemPrice& price);  // if not, the player is told
void Pay(const ItemPrice& price);     // give first: this saves everything

/// As questions show it: in the colour of its currency.
std::string WritePrice(const ItemPrice& price);

/// Before she spends much. The question is a text with {price}; `buy` comes if she can pay and wants to.
void Ask(const std::string& nameID, const std::string& questionID, const ItemPrice& price, const Callback<>& buy);

float GetSaleAmount(const ItemPrice& price);
void Sell(const ItemPrice& price, CurrencyType paidIn);  // take the thing first
}  // namespace Purchase
