#pragma once

enum class CurrencyType;
struct ItemPrice;

/// How everything is bought and sold in the game.
namespace Purchase
{
bool CanPay(const ItemPrice& price);  // if not, the player is told
void Pay(const ItemPrice& price);     // give first: this saves everything

float GetSaleAmount(const ItemPrice& price);
void Sell(const ItemPrice& price, CurrencyType paidIn);  // take the thing first
}  // namespace Purchase
