/*
 * Copies picture, texts and callback from an Info into the card; a later Use does what a button
 * does and then runs that callback.
 */
#include "game/canteen/UIBlueprintCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"

DESCRIBE(UIBlueprintCard)
{
    Button::Describe(description);
    FIELDS(icon, nameText, stateText);
}

void UIBlueprintCard::SetInfo(const Info& info)
{
    icon->picture = info.picture;
    nameText->text = "<text=" + info.nameID + ">";
    stateText->text = info.state;
    isChosen = info.isChosen;
    onClick = info.onClick;
}

void UIBlueprintCard::Use()
{
    Button::Use();
    onClick();
}
