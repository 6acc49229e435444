#pragma once
#include "engine/scene/Event.h"
#include "game/inventory/ItemDataRuntime.h"

enum class ItemSortType;
struct ItemDataWithPropertiesSaveData;

/// Whose places they are.
enum class InventoryContainer
{
    Hand = 1,
    GlobalBag = 21,
    QuestBag = 22,
    Chest
};

/// How things come into a bag.
struct ItemArrival
{
    int count = 1;
    std::string properties;  // what each of them remembers of itself
    ItemSource source = ItemSource::System;
    bool notify = false;  // the player reads what she gets
};

/// Places for things, one each: the player's hand, a bag or a chest.
class ItemSlots : public Entity
{
public:
    ItemSlots(InventoryContainer container, int amount) : container(container), places(amount) {}

    const InventoryContainer container;
    Event<int, ItemSource> OnChanged;  // which place, by whom

    int GetAmount() const { return static_cast<int>(places.size()); }
    void SetAmount(int amount) { places.resize(amount); }   // what lies beyond it is gone
    const ItemDataRuntime* GetItemRuntime(int slot) const;  // null if there is no such place

    int GetItemStock(const std::string& itemID) const;  // how many there are
    bool HasItem(const std::string& itemID) const { return GetItemStock(itemID) > 0; }
    int FindItem(const BuildItem* item) const;       // its first place, or with null the first free one; else -1
    bool CheckInventoryIsFull(int count = 1) const;  // for so many more
    bool IsEmpty() const { return !CheckInventoryIsFull(GetAmount()); }

    int AddItem(const BuildItem& item, const ItemArrival& arrival = {});                         // how many found room
    int DestroyItem(const std::string& itemID, int count = 1, ItemSource = ItemSource::System);  // how many there were
    void SetItem(int slot, const BuildItem* item, const std::string& properties, ItemSource source);  // null: nothing

    /// The player lets what lies in the two places change places. False if that must not be, or one does not exist.
    static bool MoveItem(ItemSlots& from, int fromSlot, ItemSlots& to, int toSlot);
    void SortItem(ItemSortType by, int from, int end);

    void LoadListItem(const std::vector<ItemDataWithPropertiesSaveData>& saved);
    std::vector<ItemDataWithPropertiesSaveData> SaveListItem() const;

private:
    std::vector<ItemDataRuntime> places;
};
