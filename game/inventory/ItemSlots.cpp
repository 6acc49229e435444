/*
 * Manages a row of places with one item each, so three equal items take three places. AddItem and
 * DestroyItem work through SetItem, which raises OnChanged; MoveItem and SortItem change the
 * places first and raise it afterwards. LoadListItem and SetAmount raise nothing. Saving keeps
 * slot numbers, and loading restores them where it can.
 */
#include "game/inventory/ItemSlots.h"

#include "game/core/items/DataManager.h"
#include "game/inventory/ItemSort.h"
#include "game/save/SavedItems.h"
#include "game/ui/notify/PopupTextManager.h"

#include <algorithm>
#include <utility>

const ItemDataRuntime* ItemSlots::GetItemRuntime(int slot) const
{
    return slot >= 0 && slot < GetAmount() ? &places[slot] : nullptr;
}

static bool Holds(const ItemDataRuntime& place, const std::string& itemID)
{
    return place.ItemData && place.ItemData->itemID == itemID;
}

int ItemSlots::GetItemStock(const std::string& itemID) const
{
    const auto isIt = [&](const ItemDataRuntime& place) { return Holds(place, itemID); };
    return static_cast<int>(std::ranges::count_if(places, isIt));
}

bool ItemSlots::CheckInventoryIsFull(int count) const
{
    // With 3 free places, a count of 3 is not full but 4 is. IsEmpty asks for as many free places
    // as there are.
    return std::ranges::count(places, nullptr, &ItemDataRuntime::ItemData) < count;
}

void ItemSlots::SetItem(int slot, const BuildItem* item, const std::string& properties, ItemSource source)
{
    if (!GetItemRuntime(slot))
        return;
    places[slot] = {item, item ? properties : ""};
    OnChanged.Raise(slot, source);
}

int ItemSlots::AddItem(const BuildItem& item, const ItemArrival& arrival)
{
    int added = 0;
    // With 2 free places and a count of 5, both are filled and 2 is returned, so the caller can
    // tell what found no room.
    for (int slot = 0; slot < GetAmount() && added < arrival.count; ++slot)
    {
        if (places[slot].ItemData)
            continue;
        ++added;
        SetItem(slot, &item, arrival.properties, arrival.source);
        if (arrival.notify)
            PopupTextManager::Instance()->TellItem(item.itemNameID, item.itemSprite);
    }
    return added;
}

int ItemSlots::DestroyItem(const std::string& itemID, int count, ItemSource source)
{
    int destroyed = 0;
    for (int slot = 0; slot < GetAmount() && destroyed < count; ++slot)
        if (Holds(places[slot], itemID))
        {
            ++destroyed;
            SetItem(slot, nullptr, "", source);
        }
    return destroyed;
}

/// Things for quests move only from and to their own bag and within the hand. Nothing else comes into that bag.
static bool MayChangePlaces(InventoryContainer from, const BuildItem* moved, InventoryContainer to,
                            const BuildItem* returned)
{
    using enum InventoryContainer;
    // The cast gives null for an empty place, which therefore counts as neither a quest item nor
    // another.
    const auto isQuestItem = [](const BuildItem* item) { return dynamic_cast<const QuestItem*>(item) != nullptr; };
    const bool hasQuestItem = isQuestItem(moved) || isQuestItem(returned);
    const bool hasOther = (moved && !isQuestItem(moved)) || (returned && !isQuestItem(returned));
    // One ordinary item on either side is enough to refuse, and between the quest bag and a chest
    // nothing moves.
    if (from == QuestBag || to == QuestBag)
        return !hasOther && from != Chest && to != Chest;
    return !hasQuestItem || (from == Hand && to == Hand);
}

bool ItemSlots::MoveItem(ItemSlots& from, int fromSlot, ItemSlots& to, int toSlot)
{
    const ItemDataRuntime *const moved = from.GetItemRuntime(fromSlot), *const returned = to.GetItemRuntime(toSlot);
    // Null means that the place does not exist. An empty place is not null, so a thing can be
    // moved onto it.
    if (!moved || !returned || !MayChangePlaces(from.container, moved->ItemData, to.container, returned->ItemData))
        return false;
    std::swap(from.places[fromSlot], to.places[toSlot]);
    from.OnChanged.Raise(fromSlot, ItemSource::Inventory);  // both are right by then
    to.OnChanged.Raise(toSlot, ItemSource::Inventory);
    return true;
}

void ItemSlots::SortItem(ItemSortType by, int from, int end)
{
    // The larger key comes first, and equal keys keep their order because the sort is stable.
    const auto comesBefore = [by](const ItemDataRuntime& a, const ItemDataRuntime& b)
    { return KeyToSort(a, by) > KeyToSort(b, by); };
    // Only the end is cut to the existing places; from must already lie between 0 and that end.
    end = std::min(end, GetAmount());
    std::stable_sort(places.begin() + from, places.begin() + end, comesBefore);
    for (int slot = from; slot < end; ++slot)
        OnChanged.Raise(slot, ItemSource::Inventory);
}

int ItemSlots::FindItem(const BuildItem* item) const
{
    // Compares pointers, not item IDs, which is why null finds a free place.
    const auto found = std::ranges::find(places, item, &ItemDataRuntime::ItemData);
    return found != places.end() ? static_cast<int>(found - places.begin()) : -1;
}

void ItemSlots::LoadListItem(const std::vector<ItemDataWithPropertiesSaveData>& saved)
{
    places.assign(places.size(), {});
    // These wait until every record has had its own slot, so they cannot take one that a later
    // record names. If two records name slot 3, the first keeps it and the second gets the first
    // free place, or a new one at the end.
    std::vector<ItemDataRuntime> others;  // whose place does not exist, or is taken
    for (const ItemDataWithPropertiesSaveData& item : saved)
        if (const BuildItem* const known = DataManager::GetBuildItemData(item.ItemID))
        {
            const bool isFree = GetItemRuntime(item.ItemSlot) && !places[item.ItemSlot].ItemData;
            (isFree ? places[item.ItemSlot] : others.emplace_back()) = {known, item.ItemProperties};
        }
    for (const ItemDataRuntime& thing : others)
        if (const int free = FindItem(nullptr); free >= 0)
            places[free] = thing;
        else
            places.push_back(thing);
}

std::vector<ItemDataWithPropertiesSaveData> ItemSlots::SaveListItem() const
{
    std::vector<ItemDataWithPropertiesSaveData> saved;
    // The slot is saved with each item, so gaps survive; items marked dontSaveObject are left out.
    for (int slot = 0; slot < GetAmount(); ++slot)
        if (const auto& [item, properties] = places[slot]; item && !item->dontSaveObject)
            saved.push_back({{{item->itemID}, slot}, properties});
    return saved;
}
