/*
 * Lists which fields of the item records are saved, inherited ones included; their names are part
 * of the saved text.
 */
#include "game/save/SavedItems.h"

#include "engine/data/Describe.h"

DESCRIBE(ItemDataWithPropertiesSaveData) { FIELDS(ItemID, ItemSlot, ItemProperties); }
DESCRIBE(ChestSaveData) { FIELDS(ChestID, ListChestItem); }
DESCRIBE(ItemGroundedWithPropertiesSaveData) { FIELDS(ItemID, LocalPosition, LocalEulerAngle, ItemPropeties); }
DESCRIBE(ItemGroundedWithSceneName) { FIELDS(sceneName, groundItemList); }
