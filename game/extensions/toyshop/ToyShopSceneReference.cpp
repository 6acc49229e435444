/*
 * Switches the objects of one toy stand to match its tier or its locked look.
 */
#include "game/extensions/toyshop/ToyShopSceneReference.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "game/core/SwitchObjects.h"

DESCRIBE(ToyShopStandModels) { FIELDS(objectsToActivate); }
DESCRIBE(ToyShopSceneReference)
{
    FIELDS(id, objectsActiveWhenNotUnlocked, tiers, modelScaleOnBlueprint, modelPositionOnBlueprint,
           modelDefaultRotationOnBlueprint);
}

void ToyShopSceneReference::SetTier(int tier) const
{
    // Everything goes off before the current tier goes on, so an object shared by two tiers still
    // ends up visible.
    for (const ToyShopStandModels& models : tiers)
        SwitchObjects(models.objectsToActivate, false);
    SwitchObjects(objectsActiveWhenNotUnlocked, tier < 0);
    // Without the cast, -1 would be compared as a huge unsigned number.
    if (tier >= static_cast<int>(tiers.size()))
        LogWarning("STAND {}MODEL BELOM DI ASSIGN!", NameOfValue(id));
    else if (tier >= 0)
        SwitchObjects(tiers[tier].objectsToActivate, true);
}
