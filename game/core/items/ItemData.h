#pragma once
#include "engine/base/Entity.h"
#include "game/core/items/ItemPrice.h"
#include "game/ui/localisation/TextID.h"

enum class ItemRarity
{
    Common,
    Uncommon,
    Rare,
    Epic,
    Legendary
};

/// The groups into which a bag is sorted.
enum class ItemBagType
{
    Essence = 1,
    Artifact,
    Jar,
    Stone,
    Monster,
    Other = 101
};

/// What the game knows of a thing that can be owned. It is content, and never changes.
class ItemData : public Entity
{
public:
    void Describe(Description& description) override;

    std::string itemID;  // the name of its file
    TextID itemNameID = "-name", itemDescriptionID = "-desc";
    std::string itemSprite;  // an emoji
    ItemRarity itemRarity = ItemRarity::Common;
    ItemBagType itemBagType = ItemBagType::Other;
    ItemPrice itemPrice;
};
