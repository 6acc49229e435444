#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <vector>

class Description;

struct BaseItemSaveData
{
    std::string ItemID;
};

struct ItemDataSaveData : BaseItemSaveData
{
    int ItemSlot = 0;
};

/// An item in a slot of a hand, a bag or a chest.
struct ItemDataWithPropertiesSaveData : ItemDataSaveData
{
    std::string ItemProperties;

    void Describe(Description& description);
};

struct ChestSaveData
{
    std::string ChestID;
    std::vector<ItemDataWithPropertiesSaveData> ListChestItem;

    void Describe(Description& description);
};

struct ItemGroundedSaveData : BaseItemSaveData
{
    glm::vec3 LocalPosition{0};
    glm::vec3 LocalEulerAngle{0};
};

/// An item that was left standing somewhere.
struct ItemGroundedWithPropertiesSaveData : ItemGroundedSaveData
{
    std::string ItemPropeties;  // spelt so in every save

    void Describe(Description& description);
};

struct ItemGroundedWithSceneName
{
    std::string sceneName;
    std::vector<ItemGroundedWithPropertiesSaveData> groundItemList;

    void Describe(Description& description);
};
