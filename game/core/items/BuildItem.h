#pragma once
#include "engine/base/Color.h"
#include "game/core/items/ItemData.h"

class SceneObject;

/// An item that can be held, placed and stored.
class BuildItem : public ItemData
{
public:
    void Describe(Description& description) override;

    const SceneObject* GetTemplate() const;  // of the object that it is in a scene
    bool IsValid() const;                    // the player can carry that object; else it is reported
    bool IsKinematicOnPlace() const;         // once placed, it stays where it is
    bool Hangs() const { return isWallObject || isCeilingObject; }

    Color itemNameTextColor{1, 1, 1, 0.78431374f};
    bool dontSaveObject = false;
    bool notPlaceableOnTable = false;
    bool isWallObject = false;
    bool isCeilingObject = false;
    float ratingIncrease = 0;  // while it decorates the canteen

private:
    std::string templatePath;
    bool isKinematicOnPlace = true;
};

/// An item that belongs into the quest bag.
class QuestItem : public BuildItem
{
public:
    void Describe(Description& description) override;
};
