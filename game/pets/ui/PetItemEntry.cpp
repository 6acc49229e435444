/*
 * Draws an item from the flags it is given and keeps the callback that Use runs after the button's
 * own work. SetupEntry sets each of these parts both ways, so an entry can be reused for another
 * item.
 */
#include "game/pets/ui/PetItemEntry.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "game/core/items/ItemData.h"

DESCRIBE(PetItemEntry)
{
    Button::Describe(description);
    FIELDS(Icon, lockIcon, equippedIcon);
}

void PetItemEntry::SetupEntry(const ItemData& item, const Info& info)
{
    constexpr float faint = 0.38f;
    Icon->picture = item.itemSprite;
    Icon->opacity = info.isOwned ? 1 : faint;
    look = info.isOwned ? Look::Card : Look::Off;
    lockIcon->SetActive(!info.isOwned);
    equippedIcon->SetActive(info.isEquipped);
    isChosen = info.isSelected;
    onClick = info.onClick;
}

void PetItemEntry::Use()
{
    Button::Use();
    onClick();
}
