/*
 * Shows the poster of one board place, with a pin only if the id isn't empty, and hands itself to
 * the screen above it when pressed.
 */
#include "game/activities/board/MadingUISlotNode.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "game/activities/board/MadingUIScreen.h"

DESCRIBE(MadingUISlotNode)
{
    Button::Describe(description);
    FIELDS(contentImage, pin);
}

void MadingUISlotNode::SetPoster(const std::string& id)
{
    madingContentID = id;
    contentImage->picture = id;
    pin->SetActive(!id.empty());
}

void MadingUISlotNode::Use()
{
    Button::Use();
    object->GetComponentInParents<MadingUIScreen>()->SelectSlotNode(*this);
}
