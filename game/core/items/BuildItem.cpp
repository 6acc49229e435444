/*
 * Describes items that can be placed and checks that each fits its object template. IsValid
 * follows the path from the item to its template and back to the item.
 */
#include "game/core/items/BuildItem.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/scene/World.h"
#include "game/interaction/PickablesScript.h"

DESCRIBE(BuildItem)
{
    ItemData::Describe(description);
    FIELDS(templatePath, itemNameTextColor, isKinematicOnPlace, dontSaveObject, notPlaceableOnTable, isWallObject,
           isCeilingObject, ratingIncrease);
}

DESCRIBE(QuestItem) { BuildItem::Describe(description); }

const SceneObject* BuildItem::GetTemplate() const { return World::GetTemplate(templatePath); }

bool BuildItem::IsValid() const
{
    if (itemID.empty())
        LogWarning("Build Item name is null");
    const SceneObject* const thing = GetTemplate();
    const auto* const pickable = thing ? thing->GetComponent<PickablesScript>() : nullptr;
    // Compared by address: if two items name the same template, only the one that its
    // PickablesScript places is valid.
    if (pickable && pickable->itemToPlace == this)
        return true;
    ReportDataFault("item: " + itemID + " has no object template \"" + templatePath + "\" that can be carried as it");
    return false;
}

// Whatever hangs on a wall or ceiling stays fixed, even if its own flag says otherwise.
bool BuildItem::IsKinematicOnPlace() const { return isKinematicOnPlace || Hangs(); }
