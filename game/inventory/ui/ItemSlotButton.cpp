/*
 * Draws one place of a bag or chest and passes presses and drags on to UISwapItemSlot, which does
 * the moving. The button keeps no copy of the thing: each late frame it reads place and the
 * mover's state anew, so a move shows up without anyone telling the button.
 */
#include "game/inventory/ui/ItemSlotButton.h"

#include "engine/scene/Describe.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/ui/UISwapItemSlot.h"

#include <charconv>

DESCRIBE(ItemSlotButton)
{
    Cell::Describe(description);
    FIELDS(isDraggable, isClickableToMove);
}

const ItemDataRuntime* ItemPlace::GetThing() const
{
    const ItemDataRuntime* const thing = slots ? slots->GetItemRuntime(slot) : nullptr;
    // An empty place can have a runtime entry without ItemData. Such an entry counts as nothing,
    // so callers may read ItemData of whatever they get.
    return thing && thing->ItemData ? thing : nullptr;
}

/// A jar remembers which monster is in it, and how strong that is: "kappa|3"
static std::string ReadMonsterTier(const ItemDataRuntime& thing)
{
    const std::string& properties = thing.ItemProperties;
    const std::size_t bar = properties.find('|');
    if (thing.ItemData->itemBagType != ItemBagType::Jar || bar == properties.npos)
        return "";
    // Takes what stands between the first bar and the next. In "kappa|3" there is no second bar,
    // npos makes the length huge, and substr cuts it at the end: "3".
    const std::string number = properties.substr(bar + 1, properties.find('|', bar + 1) - bar - 1);
    int tier = 0;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), tier);
    // The whole text has to be a number: "3a", an empty text or one too big for an int gives no
    // tier.
    const bool isNumber = error == std::errc() && end == number.data() + number.size();
    return isNumber ? DataManager::MonsterTierRomanNumerals(tier) : "";
}

void ItemSlotButton::OnLateFrame()
{
    const UISwapItemSlot& mover = *UISwapItemSlot::Instance();
    // While its thing is dragged, the place looks empty, for the picture moves with the pointer.
    const ItemDataRuntime* const thing = mover.IsDragged(place) ? nullptr : place.GetThing();
    picture = thing ? thing->ItemData->itemSprite : "";
    note = thing ? ReadMonsterTier(*thing) : "";
    isChosen = mover.IsClicked(place);
    // Once a thing is clicked, empty places show the hint too, since the next press can put it
    // there.
    hint = mover.HasClicked() ? "<text=bag-hint-put>" : thing ? "<text=bag-hint-take>" : "";
}

void ItemSlotButton::Use()
{
    if (isClickableToMove)
        UISwapItemSlot::Instance()->OnClick(place);
}

bool ItemSlotButton::ListensFor(PointerMoment moment)
{
    using enum PointerMoment;
    // Drop is among them, so isDraggable also decides whether a place takes things that are
    // dropped on it, unless Cell listens for that anyway.
    const bool isDragging = moment == BeginDrag || moment == Drag || moment == Drop || moment == EndDrag;
    return Cell::ListensFor(moment) || (isDragging && isDraggable);
}

void ItemSlotButton::Hear(PointerMoment moment, const Pointer& pointer)
{
    Cell::Hear(moment, pointer);
    UISwapItemSlot& mover = *UISwapItemSlot::Instance();
    if (moment == PointerMoment::BeginDrag)
        mover.OnBeginDrag(place);
    else if (moment == PointerMoment::Drag)
        mover.OnDrag(pointer.place);
    else if (moment == PointerMoment::Drop)
        mover.OnDrop(place);
    else if (moment == PointerMoment::EndDrag)
        mover.OnEndDrag();
}
