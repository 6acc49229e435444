#pragma once
#include "engine/ui/pieces/Cell.h"
#include "game/inventory/ItemSlots.h"

/// One of the places of a bag or a chest, as long as that is there.
struct ItemPlace
{
    Ref<ItemSlots> slots;
    int slot = 0;

    const ItemDataRuntime* GetThing() const;  // null if nothing lies there
    bool operator==(const ItemPlace&) const = default;
};

/// Shows what lies in a place. The player moves it by dragging, or by pressing first this button and then another one.
class ItemSlotButton : public Cell
{
public:
    void Describe(Description& description) override;
    void OnLateFrame() override;
    void Use() override;
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

    ItemPlace place;
    bool isDraggable = true, isClickableToMove = true;
};
