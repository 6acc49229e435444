/*
 * Gathers hints anew at each painting, from the focused control and then from data, and gives the
 * painter those that have a key.
 */
#include "engine/ui/pieces/KeyHints.h"

#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"

void KeyHints::Hint::Describe(Description& description) { FIELDS(action, key, gamepadKey, meaning); }

std::string KeyHints::Hint::GetKey() const
{
    // The prompt of the action comes first; the keys written in data step in only when it is
    // empty.
    const std::string prompt = action.empty() ? "" : Bindings::GetPrompt(action);
    if (!prompt.empty())
        return prompt;
    return Input::GetLastDevice() == InputDevice::Gamepad ? gamepadKey : key;
}

DESCRIBE(KeyHints)
{
    Element::Describe(description);
    FIELDS(hints, hasPlate);
}

KeyHints::KeyHints()
{
    AnchorTo(Anchor::BottomEdge);
    size.y = 74;
}

void KeyHints::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    const InputDevice device = Input::GetLastDevice();
    const Control* const focus = Focus::Get();
    // Focus outside this object's parent hides the hints, but no focus at all does not.
    const bool isElsewhere = focus && !focus->object->IsPartOf(*object->GetParent());
    if (isElsewhere || device == InputDevice::Touch || Platform::isPhone)
        return;
    std::vector<KeyHint> shown;
    if (focus && !focus->hint.empty())
        shown.push_back({focus->GetHintKey(), focus->hint});
    // Hints without an action are let through first, since an empty action would equal an empty
    // notNow and be dropped.
    for (const Hint& hint : hints)
        if (hint.action.empty() || hint.action != notNow)
            shown.push_back({hint.GetKey(), hint.meaning});
    // This goes over the focused control's hint too.
    std::erase_if(shown, [](const KeyHint& hint) { return hint.key.empty(); });
    painter.KeyHints(rect, shown, device == InputDevice::Gamepad, hasPlate);
}
