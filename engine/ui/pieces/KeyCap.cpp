/*
 * Shows a fixed key or the one that an action has now. GetShown decides the text for Paint and
 * GetContentSize alike, so an empty text draws nothing and has width 0.
 */
#include "engine/ui/pieces/KeyCap.h"

#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/ScreenPieces.h"

DESCRIBE(KeyCap)
{
    Element::Describe(description);
    FIELDS(action, key, isOnGamepad);
}

std::string KeyCap::GetShown() const
{
    if (action.empty())
        return key;
    if (Platform::isPhone)
        return "";
    const std::string prompt = Bindings::GetPrompt(action);
    const Control* const focus = Focus::Get();
    // The focused control lends its own hint key only to caps that are part of its object, and
    // only if the action has no prompt.
    const bool isChosen = focus && object->IsPartOf(*focus->object);
    return prompt.empty() && isChosen ? focus->GetHintKey() : prompt;
}

void KeyCap::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    // A fixed key takes its shape from data, that of an action from the device used last.
    const bool isRound = action.empty() ? isOnGamepad : Input::GetLastDevice() == InputDevice::Gamepad;
    if (const std::string shown = GetShown(); !shown.empty())
        painter.Key({rect.x, rect.y}, shown, rect.height, isRound);
}

glm::vec2 KeyCap::GetContentSize(ScreenPieces& painter, float)
{
    const float height = GetSize().y;
    const std::string shown = GetShown();
    return {shown.empty() ? 0 : painter.KeyWidth(shown, height), height};
}
