#include "game/core/items/ItemData.h"

#include "engine/data/Describe.h"

DESCRIBE(ItemData) { FIELDS(itemID, itemNameID, itemDescriptionID, itemSprite, itemRarity, itemBagType, itemPrice); }
