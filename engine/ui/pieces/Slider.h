#pragma once
#include "engine/ui/Control.h"

/// A number between two others. It tells of each real change, whoever makes it.
class Slider : public Control
{
public:
    Slider() { size = {572, 70}; }
    void Describe(Description& description) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

    Event<float> OnChange;

    void SetValue(float newValue);             // kept between the ends
    void SetEnds(float newFrom, float newTo);  // the value follows
    void Move(float steps) { SetValue(value + steps * step); }

    bool TakeStep(glm::ivec2 way) override;
    std::string GetHintKey() const override { return "←→"; }
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;

private:
    float from = 0, to = 1;
    float step = 0.1f;  // of a key
    float value = 0;
};
