#pragma once

struct ItemPrice;

/// How everything is bought in the game.
namespace Purchase
{
bool CanPay(const ItemPrice& price);  // if not, the player is told
void Pay(const ItemPrice& price);     // give first: this saves everything
}  // namespace Purchase
