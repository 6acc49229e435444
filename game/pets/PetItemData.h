#pragma once
#include "game/core/items/ItemData.h"

#include <glm/vec3.hpp>

class SceneObject;

/// A pet or a house for pets. The player can look at it before it is hers.
class PetItemData : public ItemData
{
public:
    void Describe(Description& description) override;

    const SceneObject* GetTemplate() const;  // of the object that it is in a scene
    virtual bool IsOwned() const = 0;

    glm::vec3 modelPreviewScale{1}, modelPreviewPos{0};

private:
    std::string objectPath;
};
