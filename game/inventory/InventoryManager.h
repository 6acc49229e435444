#pragma once
#include "engine/scene/Managers.h"
#include "game/inventory/ItemSlots.h"
#include "game/save/SaveParts.h"

/// Keeps what the player owns: what she has at hand, in her bag, and in the bag for quests.
class InventoryManager : public SingletonSceneSpecific<InventoryManager>, public ReadsSave, public WritesSave
{
public:
    void Describe(Description& description) override;

    static constexpr int handPlaces = 8;
    ItemSlots hand{InventoryContainer::Hand, handPlaces};
    ItemSlots globalBag{InventoryContainer::GlobalBag, 100};
    ItemSlots questBag{InventoryContainer::QuestBag, 100};

    void PutAway(const BuildItem& item, const std::string& properties);  // where it belongs; that bag finds room for it
    void DestroyItemTypeAll(const std::string& itemID);                  // that she has at hand and in her bag

    void ReadSave(OfflineDataManager& save) override;
    void WriteSave(OfflineDataManager& save) const override;

protected:
    void OnSingletonReady() override;

private:
    void PutAwayWhatHandsCannotHold();
};
