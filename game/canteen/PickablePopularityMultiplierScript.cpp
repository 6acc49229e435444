/*
 * Registers and removes a rating multiplier under the itemID of the carried thing and the object
 * itself, so both calls name the same entry. Without a PopularityRankManager nothing is registered
 * or removed.
 */
#include "game/canteen/PickablePopularityMultiplierScript.h"

#include "engine/scene/Describe.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"

DESCRIBE(PickablePopularityMultiplierScript)
{
    FIELDS(ratingMultiplierPercentage);
    OPERATION(ApplyMultiplier);
    OPERATION(RemoveMultiplier);
}

void PickablePopularityMultiplierScript::ApplyMultiplier(bool silent)
{
    const std::string& itemID = object->GetComponent<PickablesScript>()->itemToPlace->itemID;
    // The field holds percent and the manager gets a share: 25 becomes 0.25.
    if (PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->AddRatingMultiplierItem(itemID, *object, ratingMultiplierPercentage / 100,
                                                                   silent);
}

void PickablePopularityMultiplierScript::RemoveMultiplier()
{
    const std::string& itemID = object->GetComponent<PickablesScript>()->itemToPlace->itemID;
    if (PopularityRankManager::HasInstance())
        PopularityRankManager::Instance()->RemoveRatingMultiplierItem(itemID, *object);
}
