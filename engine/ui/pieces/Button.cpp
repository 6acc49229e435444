/*
 * Paints a plate with a picture and a text on it, and tells OnClick when it is used. If its direct
 * parent has Tabs, it is also one of their choices: Use passes the choice on to them, and
 * IsAskedFor asks them too. The colors follow from isChosen, look and the state of the control.
 */
#include "engine/ui/pieces/Button.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Tabs.h"

#include <algorithm>

DESCRIBE(Button)
{
    Control::Describe(description);
    FIELDS(OnClick, text, picture, textSize, look, radius, isChosen);
    OPERATION(Use);
}

static Tabs* TabsOf(const SceneObject& object)
{
    return object.GetParent() ? object.GetParent()->GetComponent<Tabs>() : nullptr;
}

void Button::Use()
{
    // The tabs are told before OnClick is raised.
    if (Tabs* tabs = TabsOf(*object))
        tabs->Choose(tabs->IndexOf(*this));
    OnClick.Raise();
}

bool Button::IsAskedFor() const
{
    const Tabs* const tabs = TabsOf(*object);
    return Control::IsAskedFor() || (tabs && tabs->IsAskedFor(*this));
}

// A height of 100 gives 36. From about 120 on the radius stays at 43.
float Button::GetRadius(float height) const { return radius > 0 ? radius : std::min(height * 0.36f, 43.0f); }

void Button::Paint(ScreenPieces& painter, ScreenPainter::Rect rect)
{
    const PieceState state = GetState();
    const Lacquer& lacquer = LacquerOf(isChosen ? Look::Mango : look);
    // Picture and text are placed on the returned face, not on rect, so they stay on the plate
    // when it sinks.
    const ScreenPainter::Rect face = painter.Button(rect, GetRadius(rect.height), lacquer, state);
    const Color& ink = state == PieceState::Disabled ? LacquerOf(Look::Off).ink : lacquer.ink;
    if (!picture.empty())
        painter.Picture(picture, face.Middle(), std::min(rect.width, rect.height) * 0.62f,
                        ColorOf(0xFFFFFF, state == PieceState::Disabled ? 0.38f : 1));
    if (text == "←" || text == "→")
        painter.Arrow(face.Middle(), {text == "→" ? 1 : -1, 0}, 15, ink);
    else
        painter.Label(text, face.Middle(), face.width - 36, textSize, ink, Align::Middle);
}

glm::vec2 Button::GetContentSize(ScreenPieces& painter, float)
{
    constexpr float besideText = 56, narrowest = 88;
    // A text 100 wide gives 156, and a short one at least 88. The height stays as it is.
    return {std::max(narrowest, painter.TextWidth(text, textSize) + besideText), GetSize().y};
}
