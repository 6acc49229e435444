#pragma once
#include "game/core/items/ItemData.h"

#include <string>
#include <vector>

class Description;

/// What a prize is.
enum class RewardType
{
    Lp,
    Crsytal,
    Item,
    Other,  // only to be seen
    Pet,
    Mading,  // a poster
    PetHouse,
    Ticket
};

/// A prize, wherever the player wins it.
struct RewardData
{
    RewardType type = {};
    float amount = 1;
    std::string id;           // of the item, the pet, its house or the poster
    std::string otherSprite;  // of what is only to be seen: an emoji, or somebody with a portrait
    std::string otherName;    // as it is shown: "<text=gorengan-prize>"
    ItemRarity itemRarity = ItemRarity::Common;

    void Describe(Description& description);
    void GrantReward(bool notify) const;  // first ask whether there is room
    void NotifyRewardObtained() const;    // gives nothing

    std::string GetSpriteImg() const;
    std::string GetNameFinal() const;

    bool IsMoney() const;
    const ItemData* FindThing() const;  // the item, the pet or its house; else null
    bool IsOwned() const;               // there can be only one of it, and the player has it

    // Whether all of them fit into her bag.
    static bool Fit(const std::vector<RewardData>& rewards);
    static bool HaveRoom(const std::vector<RewardData>& rewards);  // if not, she is told
};
