#pragma once
#include "engine/scene/Managers.h"

class BrellineBaseItemData;

/// Gives the canteen the look that the player has chosen among those that are hers.
class BrellineBaseSystem : public SceneInstance<BrellineBaseSystem>
{
public:
    void Describe(Description& description) override;

    std::vector<const BrellineBaseItemData*> baseList;  // as the plan shows them, the usual one first
    std::string currEquippedBaseID;

    const BrellineBaseItemData* GetBrellineData(const std::string& id) const;  // null if there is none
    bool IsUnlocked(const std::string& id) const;
    void UnlockBase(const std::string& id);  // pays for it
    void EquipBase(const std::string& id);
    void PrepareBases() const;  // beside the game, so that it need not wait for the one that is chosen

    void Load(const std::string& equippedID);

private:
    void Build(const BrellineBaseItemData& base);

    Ref<SceneObject> currBaseObject;
};
