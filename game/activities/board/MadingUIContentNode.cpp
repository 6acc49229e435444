/*
 * Shows one poster of the collection as free, used or locked, and passes itself to the screen when
 * pressed. It keeps the id even of a locked poster, since the screen reads it back from the chosen
 * node.
 */
#include "game/activities/board/MadingUIContentNode.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "game/activities/board/MadingUIScreen.h"

DESCRIBE(MadingUIContentNode)
{
    Button::Describe(description);
    FIELDS(contentImage, usedBlocker, lockedBlocker);
}

void MadingUIContentNode::SetVisual(bool isUsed, bool isLocked, const std::string& id)
{
    madingContentID = id;
    contentImage->picture = id;
    contentImage->object->SetActive(!isLocked);
    usedBlocker->SetActive(isUsed);
    lockedBlocker->SetActive(isLocked);
}

void MadingUIContentNode::Use()
{
    Button::Use();
    object->GetComponentInParents<MadingUIScreen>()->SelectContentNode(*this);
}
