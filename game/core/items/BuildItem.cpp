#include "game/core/items/BuildItem.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "engine/scene/World.h"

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
    if (GetTemplate())
        return true;
    ReportDataFault("item: " + itemID + " has no object template \"" + templatePath + '"');
    return false;
}

bool BuildItem::IsKinematicOnPlace() const { return isKinematicOnPlace || isWallObject || isCeilingObject; }
