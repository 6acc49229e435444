/*
 * Turns an opened box into something the player keeps: a reward she already owns is paid out as
 * money, and any other is granted. The refund in the returned prize is set only in the first case.
 */
#include "game/shop/LootboxPrize.h"

#include "game/core/GameManager.h"
#include "game/core/items/RewardData.h"

static Refund FindRefund(const RewardData& reward)
{
    constexpr float forPoster = 4;
    const ItemData* const thing = reward.FindThing();
    return thing ? Refund{thing->itemPrice.moneyTypeSell, thing->itemPrice.GetSellPrice()}
                 : Refund{CurrencyType::Lp, forPoster};
}

LootboxPrize LootboxPrize::Take(const RewardData& reward)
{
    // The prize keeps a pointer to the reward, which therefore has to outlive it.
    LootboxPrize prize{&reward};
    if (reward.IsOwned())
    {
        prize.refund = FindRefund(reward);
        GameManager::Instance()->AddCurrency(prize.refund->currency, prize.refund->amount);
    }
    else
        reward.GrantReward(/*notify*/ false);
    return prize;
}
