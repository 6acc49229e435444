#pragma once
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/ui/widgets/ComponentPool.h"

enum class ItemSortType;

/// Shows the places of a bag or a chest, as many as fit on a page.
class UIItemSlots : public Component
{
public:
    void Describe(Description& description) override;

    void Show(ItemSlots& slots, int page = 0);
    int CountPages(const ItemSlots& slots) const { return (slots.GetAmount() + slotAmount - 1) / slotAmount; }

    int GetPage(int slot) const { return slot / slotAmount; }

    // The page that is shown.
    const ItemSlots& GetSlots() const { return *first.slots; }
    bool IsEmpty() const;
    ItemSlotButton* GetButton(int slot) const;  // null if it is on another one
    void SortItem(ItemSortType by);

private:
    int slotAmount = 1;  // on a page
    const SceneObject* buttonTemplate = nullptr;

    ComponentPool<ItemSlotButton> itemSlotButtons;
    ItemPlace first;
};
