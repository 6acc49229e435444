#pragma once
#include "engine/ui/Control.h"

/// Does something when it is pressed and let go. With other pieces on it, it is a card.
class Button : public Control
{
public:
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    glm::vec2 GetContentSize(ScreenPieces& painter, float width) override;

    void Use() override;
    bool IsAskedFor() const override;

    Event<> OnClick;
    std::string text, picture;  // "←" and "→" become arrows
    float textSize = 36;
    Look look = Look::Card;
    float radius = 0;  // 0 = as its height asks for
    bool isChosen = false;

protected:
    float GetRadius(float height) const;
};
