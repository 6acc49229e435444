#include "engine/ui/pieces/KeyHints.h"

#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"

void KeyHints::Hint::Describe(Description& description) { FIELDS(action, key, gamepadKey, meaning); }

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
    const bool isElsewhere = focus && !focus->object->IsPartOf(*object->GetParent());
    if (isElsewhere || device == InputDevice::Touch || Platform::isPhone)
        return;
    const bool isOnGamepad = device == InputDevice::Gamepad;
    std::vector<KeyHint> shown;
    if (focus && !focus->hint.empty())
        shown.push_back({focus->GetHintKey(), focus->hint});
    for (const auto& [action, key, gamepadKey, meaning] : hints)
        if (action.empty() || action != notNow)
            shown.push_back({!action.empty() ? Bindings::GetPrompt(action) : isOnGamepad ? gamepadKey : key, meaning});
    std::erase_if(shown, [](const KeyHint& hint) { return hint.key.empty(); });
    painter.KeyHints(rect, shown, isOnGamepad, hasPlate);
}
