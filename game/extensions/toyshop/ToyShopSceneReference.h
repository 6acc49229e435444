#pragma once
#include "engine/scene/Scene.h"
#include "game/extensions/toyshop/ToyShopStandData.h"

/// What a toy stand looks like in one of its tiers.
struct ToyShopStandModels
{
    std::vector<Ref<SceneObject>> objectsToActivate;  // the first one is shown where it is sold

    void Describe(Description& description);
};

/// The place of one toy stand in the shop.
struct ToyShopSceneReference
{
    ToyStandId id;
    std::vector<Ref<SceneObject>> objectsActiveWhenNotUnlocked;
    std::vector<ToyShopStandModels> tiers;

    // Where it is sold.
    glm::vec3 modelScaleOnBlueprint{1}, modelPositionOnBlueprint{0};
    float modelDefaultRotationOnBlueprint = 0;  // degrees

    void Describe(Description& description);
    void SetTier(int tier) const;  // -1 = locked
};
