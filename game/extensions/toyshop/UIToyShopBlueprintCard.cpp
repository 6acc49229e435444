/*
 * Fills one card with the picture, name, level and colour of a toy stand, and shows the wrapping
 * while it is locked.
 */
#include "game/extensions/toyshop/UIToyShopBlueprintCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Box.h"
#include "game/extensions/toyshop/ToyShopStandData.h"

DESCRIBE(UIToyShopBlueprintCard)
{
    UIBlueprintCard::Describe(description);
    FIELDS(field, locked);
}

void UIToyShopBlueprintCard::SetInfo(const ToyShopStandData& stand, bool isSelected, const Callback<>& onSelected)
{
    // Tiers count from 0, levels from 1. A locked stand would read as level 0, so its state is
    // left blank.
    const std::string level = "<text=plan-level> " + std::to_string(stand.GetCurrTier() + 1);
    UIBlueprintCard::SetInfo({.picture = stand.picture,
                              .nameID = stand.nameStringID,
                              .state = stand.IsUnlocked() ? level : "",
                              .isChosen = isSelected,
                              .onClick = onSelected});
    field->color = stand.color;
    locked->SetActive(!stand.IsUnlocked());
}
