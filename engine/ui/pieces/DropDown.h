#pragma once
#include "engine/ui/Control.h"

/// One of several options. Pressed, it shows them all, and keeps the focus until one is chosen or Esc.
class DropDown : public Control
{
public:
    DropDown() { size = {320, 64}; }
    void Describe(Description& description) override;
    void OnDisabled() override { isOpen = false; }
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    Event<int> OnChange;

    int GetValue() const { return value; }
    /// Asked for the value that it has, it does nothing. Else it takes the nearest option and tells of it.
    void SetValue(int index);

    const std::vector<std::string>& GetOptions() const { return options; }
    void AddOptions(const std::vector<std::string>& more);
    void ClearOptions();  // then the value is 0, which is not told

    void Use() override;
    bool TakeStep(glm::ivec2 way) override;
    bool HoldsFocus() const override { return isOpen; }
    void Cancel() override { isOpen = false; }
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

private:
    /// The open list, on the canvas.
    struct List
    {
        ScreenPainter::Rect rect;
        int rows;   // of all options
        int first;  // of them
    };
    List FindList() const;
    int OptionAt(glm::vec2 pixel) const;  // -1 if there is none
    void Mark(int option);

    std::vector<std::string> options;
    int value = 0;

    bool isOpen = false;
    int marked = 0;
    int firstShown = 0;  // a long list scrolls along with the mark
};
