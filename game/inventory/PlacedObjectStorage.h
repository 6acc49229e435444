#pragma once
#include "engine/base/Callback.h"
#include "engine/physics/Bounds.h"
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

class PickablesScript;
class Routine;
struct ItemGroundedWithPropertiesSaveData;

/// Has below it whatever the player can carry away or has put somewhere. Some scenes keep it as she has left it.
class PlacedObjectStorage : public SceneInstance<PlacedObjectStorage>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    bool saveGroundObjInThisScene = false;
    std::vector<PickablesScript*> GetThings(bool alsoPutAside = false) const;  // by a game that needs the place

    /// Leaves, unless things would be lost: then the player is asked by that text first.
    static void LeaveScene(const std::string& warningStringID, const Callback<>& leave);

    /// For whoever leaves without being asked: what would be lost goes into her bag.
    void PackUp();

    void DestroyItemTypeAll(const std::string& itemID);  // here, and wherever she has left one

    void LoadListGroundedItem(const std::vector<ItemGroundedWithPropertiesSaveData>* saved);  // null: as it was made
    std::vector<ItemGroundedWithPropertiesSaveData> SaveListGroundedItem() const;
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;

private:
    bool ShouldShowPopUpWarning() const;
    void Restore(const ItemGroundedWithPropertiesSaveData& record);
    Routine BringBackWhatFellOut();

    std::vector<Bounds> changes;  // of what things may stand on
};
