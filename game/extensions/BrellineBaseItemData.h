#pragma once
#include "game/core/items/ItemData.h"

class SceneObject;

/// A look of the whole canteen. One that costs nothing belongs to the player from the start.
class BrellineBaseItemData : public ItemData
{
public:
    BrellineBaseItemData() { itemDescriptionID = ""; }  // the plan shows none
    void Describe(Description& description) override;

    const SceneObject* building = nullptr;  // the template of its walls, roof and floor
};
