#pragma once
#include "engine/scene/Managers.h"
#include "game/core/items/ItemPrice.h"
#include "game/save/SaveParts.h"
#include "game/ui/localisation/TextID.h"

/// A part that the canteen can grow by. One that costs nothing belongs to the player from the start.
struct BrellineExpandClass
{
    std::string expandID;  // as the save has it
    TextID nameStringID;
    std::string picture;
    ItemPrice price;
    std::vector<Ref<SceneObject>> objectsToActivateWhenNotUnlocked;
    std::vector<Ref<SceneObject>> objectsToActivateWhenUnlocked;

    void Describe(Description& description);
};

/// Shows the parts of the canteen that the player has bought, and what stands there instead of the others.
class BrellineExpandSceneInstance : public SceneInstance<BrellineExpandSceneInstance>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    std::vector<BrellineExpandClass> expandTiers;  // as the plan shows them

    bool IsUnlocked(const BrellineExpandClass& expand) const;
    void UnlockExpand(const BrellineExpandClass& expand);  // pays for it
    void Initialise();
    void ReadSave(OfflineDataManager&) override { Initialise(); }
};
