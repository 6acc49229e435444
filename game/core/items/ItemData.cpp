/*
 * Takes the file name as the id if there is none, before the text ids are named after it.
 */
#include "game/core/items/ItemData.h"

#include "engine/data/Describe.h"

DESCRIBE(ItemData)
{
    if (itemID.empty())
        itemID = description.GetFileName();
    FIELDS(itemID, itemNameID, itemDescriptionID, itemSprite, itemRarity, itemBagType, itemPrice);
    NameAfter(itemID, {&itemNameID, &itemDescriptionID});
}
