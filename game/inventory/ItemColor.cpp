/*
 * Keeps a paint as the item's properties and sets it on the model's main slot, unless it is empty.
 */
#include "game/inventory/ItemColor.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"

DESCRIBE(ItemColor) { FIELDS(color); }

void ItemColor::SetItemProperties(const std::string& properties)
{
    color = properties;
    if (!color.empty())
        object->GetComponent<ModelView>()->SetSlot("main", color);
}
