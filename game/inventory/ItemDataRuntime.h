#pragma once
#include "game/core/items/BuildItem.h"

/// What has changed an item of a bag or a chest.
enum class ItemSource
{
    Pickables,  // the hands: what they hold is right already
    System,     // the game itself, such as a reward
    Inventory   // the player, on the screen of her bag
};

/// A place in the hands, a bag or a chest. It holds one thing or nothing.
struct ItemDataRuntime
{
    const BuildItem* ItemData = nullptr;
    std::string ItemProperties;  // what the thing remembers of itself
};
