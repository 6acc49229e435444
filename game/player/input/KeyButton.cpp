/*
 * Changes one binding in dialogue with the KeysPage above it. Use starts the wait, TakePress hands
 * a later press to KeysPage::Choose, and the wait goes on until that returns true or until Cancel
 * or OnDisabled ends it. The label is read anew from Bindings in each late frame, so a swap made
 * through another button shows here without any message.
 */
#include "game/player/input/KeyButton.h"

#include "engine/input/Bindings.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/player/input/KeysPage.h"

#include <algorithm>

DESCRIBE(KeyButton)
{
    Button::Describe(description);
    FIELDS(changes, original);
}

// Without an entry in Bindings for this action and original, the player has changed nothing and
// the original still holds.
std::string KeyButton::GetControl() const
{
    for (const InputBinding& binding : Bindings::GetAll(changes))
        if (binding.original == original)
            return binding.control;
    return original;
}

void KeyButton::Use()
{
    isWaiting = true;
    waitsSince = Time::RealNow();
    object->GetComponentInParents<KeysPage>()->ShowWaiting();
}

bool KeyButton::TakePress(const std::string& control)
{
    const bool isAnswer = isWaiting && Time::RealNow() > waitsSince;  // not the click that has asked for it
    if (isAnswer)
        isWaiting = !object->GetComponentInParents<KeysPage>()->Choose(*this, control);
    // A press that ends the wait is taken as well, and so is one that comes too early to be an
    // answer.
    return isAnswer || isWaiting;
}

void KeyButton::OnLateFrame() { text = isWaiting ? "…" : Bindings::GetShortName(GetControl()); }

void KeyButton::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    constexpr float height = 44, margins = 20, lip = 6;
    const Lacquer& lacquer = LacquerOf(isWaiting ? Look::Mango : look);
    const ScreenPainter::Rect face = painter.Button(rect, GetRadius(rect.height), lacquer, GetState());
    // The font shrinks to fit but never grows: a face 120 wide leaves 100, so a text 200 wide at
    // 44 is drawn at 22.
    const float size = height * std::min(1.0f, (face.width - margins) / painter.KeyWidth(text, height));
    const glm::vec2 cap(painter.KeyWidth(text, size), size + lip);
    painter.Key(face.Middle() - cap * 0.5f, text, size, original.starts_with("Gamepad/"));
}
