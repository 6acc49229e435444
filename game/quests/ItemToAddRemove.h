#pragma once
#include "game/core/items/ItemID.h"

class Description;

enum class QuestItemTarget
{
    Bag,
    QuestBag
};

enum class QuestItemSource
{
    All,  // the bag, then the hand, then the quest bag
    Hotbar,
    Bag,
    QuestBag
};

/// What a quest gives to the player, or takes from her.
struct ItemToAddRemove
{
    ItemID itemID;
    int amount = 1;
    std::string itemProperty;  // what it remembers of itself, if it is only one
    bool showPopUpWhenAdd = false;
    QuestItemTarget addItemTo = QuestItemTarget::Bag;
    bool removeAllInstanceOfItems = false;
    QuestItemSource removeItemFrom = QuestItemSource::All;

    void Describe(Description& description);
    void AddTo(QuestItemTarget target) const;  // as far as there is room
    void Remove() const;                       // from each of the places, as far as there are some
};
