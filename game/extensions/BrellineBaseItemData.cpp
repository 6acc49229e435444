/*
 * Adds the building to the fields that ItemData already describes.
 */
#include "game/extensions/BrellineBaseItemData.h"

#include "engine/scene/Describe.h"

DESCRIBE(BrellineBaseItemData)
{
    ItemData::Describe(description);
    FIELDS(building);
}
