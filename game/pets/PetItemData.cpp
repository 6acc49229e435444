/*
 * Adds the preview's placement and an object path to the item's fields, and finds the template by
 * that path.
 */
#include "game/pets/PetItemData.h"

#include "engine/data/Describe.h"
#include "engine/scene/World.h"

DESCRIBE(PetItemData)
{
    ItemData::Describe(description);
    FIELDS(modelPreviewScale, modelPreviewPos, objectPath);
}

const SceneObject* PetItemData::GetTemplate() const { return World::GetTemplate(objectPath); }
