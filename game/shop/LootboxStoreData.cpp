/*
 * Lists the fields through which stores and their categories are described.
 */
#include "game/shop/LootboxStoreData.h"

#include "engine/data/Describe.h"
#include "game/shop/CaseConfig.h"

DESCRIBE(LootboxCategory) { FIELDS(categorySprite, caseConfig); }
DESCRIBE(LootboxStoreData) { FIELDS(storeNameID, storeSprite, category); }
