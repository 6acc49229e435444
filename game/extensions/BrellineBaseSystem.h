#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

class BrellineBaseItemData;

/// Gives the canteen the look that the player has chosen among those that are hers.
class BrellineBaseSystem : public SceneInstance<BrellineBaseSystem>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    std::vector<const BrellineBaseItemData*> baseList;  // as the plan shows them, the usual one first
    std::string currEquippedBaseID;

    bool IsUnlocked(const BrellineBaseItemData& base) const;
    void UnlockBase(const BrellineBaseItemData& base);  // pays for it
    void EquipBase(const BrellineBaseItemData& base);
    void PrepareBases() const;  // beside the game, so that it need not wait for the one that is chosen

    void Load(const std::string& equippedID);
    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

private:
    Ref<SceneObject> currBaseObject;
};
