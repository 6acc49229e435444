#pragma once
#include "engine/ui/Control.h"

/// A line that the player types. While it has the focus, keys write.
class TextInput : public Control
{
public:
    TextInput() { size = {836, 100}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    Event<std::string> OnChange;
    Event<std::string> OnSubmit;  // with Enter

    const std::string& GetText() const { return text; }
    void SetText(const std::string& newText);

    std::string placeholder;  // while it is empty
    int mostLetters = 0;      // 0 = any number
    float textSize = 40;

    void Use() override { OnSubmit.Raise(text); }
    bool TakesText() const override { return true; }
    void Type(const std::string& letterOrKey) override;
    bool TakeStep(glm::ivec2 way) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

private:
    void Change(const std::u32string& letters, std::size_t newCaret);
    float GetWidth(ScreenPieces& painter, std::size_t letters) const;  // of the first ones
    float GetLeft(ScreenPieces& painter) const;                        // where the text begins, in the rectangle

    std::string text;
    std::size_t caret = -1;  // letters before it; beyond the end means there
};
