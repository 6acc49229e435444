/*
 * Carries out moves in two ways, by dragging and by two clicks, and remembers the source of each
 * as a place, not as a thing. Both end in Move, which does nothing if either side has no slots.
 */
#include "game/inventory/ui/UISwapItemSlot.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"

DESCRIBE(UISwapItemSlot) { FIELDS(itemImgDragged); }

static bool Move(const ItemPlace& from, const ItemPlace& to)
{
    return from.slots && to.slots && ItemSlots::MoveItem(*from.slots, from.slot, *to.slots, to.slot);
}

void UISwapItemSlot::OnBeginDrag(const ItemPlace& place)
{
    clicked = {};
    if (!place.GetThing())
        return;
    dragged = place;
    itemImgDragged->SetPicture(place.GetThing()->ItemData->itemSprite);
    itemImgDragged->object->SetActive(true);
}

void UISwapItemSlot::OnDrag(glm::vec2 pixel) { itemImgDragged->object->SetPosition({pixel, 0}); }

// If the drag began on an empty place, dragged has no slots and nothing moves. Has to come before
// OnEndDrag, which forgets the source.
void UISwapItemSlot::OnDrop(const ItemPlace& place) { Move(dragged, place); }

void UISwapItemSlot::OnEndDrag()
{
    dragged = {};
    itemImgDragged->object->SetActive(false);
}

void UISwapItemSlot::OnClick(const ItemPlace& place)
{
    if (!HasClicked())
        clicked = place.GetThing() ? place : ItemPlace();
    else if (clicked == place || Move(clicked, place))
        clicked = {};
    OnClicked.Raise(clicked);
}

void UISwapItemSlot::OnDisabled()
{
    clicked = {};
    OnEndDrag();
}
