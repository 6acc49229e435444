#pragma once
#include "engine/scene/Managers.h"

class PickablesScript;
struct ItemGroundedWithPropertiesSaveData;

/// Has below it whatever the player can carry away or has put somewhere. Some scenes keep it as she has left it.
class PlacedObjectStorage : public SceneInstance<PlacedObjectStorage>
{
public:
    void Describe(Description& description) override;

    bool saveGroundObjInThisScene = false;
    bool ShouldShowPopUpWarning() const;  // what lies there is lost when the scene is left

    void LoadListGroundedItem(const std::vector<ItemGroundedWithPropertiesSaveData>* saved);  // null: as it was made
    std::vector<ItemGroundedWithPropertiesSaveData> SaveListGroundedItem() const;

private:
    std::vector<PickablesScript*> GetThings() const;
    void Restore(const ItemGroundedWithPropertiesSaveData& record);
};
