#pragma once
#include "game/core/items/ItemData.h"
#include "game/core/items/ItemID.h"

#include <string>
#include <vector>

class Description;

/// What a prize is. The numbers between come with what they give.
enum class RewardType
{
    Lp,
    Crsytal,
    Item,
    Other,  // only to be seen
    Ticket = 7
};

/// A prize, wherever the player wins it.
struct RewardData
{
    RewardType type = {};
    float amount = 1;
    ItemID id;                // of the item
    std::string otherSprite;  // of what is no item: an emoji, or somebody with a portrait
    std::string otherName;    // as it is shown: "<text=gorengan-prize>"
    ItemRarity itemRarity = ItemRarity::Common;

    void Describe(Description& description);
    void GrantReward(bool notify) const;  // first ask whether there is room
    void NotifyRewardObtained() const;    // gives nothing

    std::string GetSpriteImg() const;
    std::string GetNameFinal() const;

    // Whether all of them fit into her bag.
    static bool Fit(const std::vector<RewardData>& rewards);
    static bool HaveRoom(const std::vector<RewardData>& rewards);  // if not, she is told
};
