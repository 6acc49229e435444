#pragma once
#include "game/core/items/ItemData.h"

#include <glm/vec3.hpp>

class SceneObject;
struct PetHouseSaveData;

/// A house for pets that there is, and whether it is the player's.
class PetHouseData : public ItemData
{
public:
    void Describe(Description& description) override;

    glm::vec3 modelPreviewScale{1}, modelPreviewPos{0};

    const SceneObject* GetHouseTemplate() const;
    PetHouseSaveData& GetSaveData() const;  // in her record, to be changed in place. A new one there can move it

private:
    std::string objectPath;
};
