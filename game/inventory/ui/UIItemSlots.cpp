/*
 * Shows one page of a bag or chest through a pool of buttons. Show has to come first: it stores
 * the first place of the page, and the other methods count from there.
 */
#include "game/inventory/ui/UIItemSlots.h"

#include "engine/scene/Describe.h"
#include "game/inventory/ItemSort.h"

#include <algorithm>

DESCRIBE(UIItemSlots)
{
    FIELDS(slotAmount, buttonTemplate);
    OPERATION(SortItem);
}

void UIItemSlots::Show(ItemSlots& slots, int page)
{
    first = {&slots, page * slotAmount};
    // The last page may be short: of 45 places at 20 a page, page 2 starts at 40 and gets 5
    // buttons.
    itemSlotButtons.Prewarm(std::min(slotAmount, slots.GetAmount() - first.slot), *buttonTemplate, object,
                            [&](int index, ItemSlotButton& button) {
                                button.place = {&slots, first.slot + index};
                            });
}

// Looks at the shown page only; the bag may hold things on others.
bool UIItemSlots::IsEmpty() const
{
    for (int index = 0; index < itemSlotButtons.ActiveCount(); ++index)
        if (itemSlotButtons.GetActiveItem(index)->place.GetThing())
            return false;
    return true;
}

ItemSlotButton* UIItemSlots::GetButton(int slot) const { return itemSlotButtons.GetActiveItem(slot - first.slot); }

void UIItemSlots::SortItem(ItemSortType by) { first.slots->SortItem(by, first.slot, first.slot + slotAmount); }
