#pragma once
#include "engine/ui/Element.h"

/// Lies between a window and all that is behind it, which can be neither pressed nor focused then.
/// What is painted below its canvas is blurred.
class Curtain : public Element
{
public:
    Curtain() { AnchorTo(Anchor::Everywhere); }
    void Describe(Description& description) override;
    void OnEnabled() override { running.push_back(this); }
    void OnDisabled() override { std::erase(running, this); }
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;
    bool CatchesPointer() const override { return true; }

    static bool IsOn(const Canvas& canvas);
    static bool Covers(const Canvas& lower);  // also from the moment when its window opens, before that is seen

private:
    static inline std::vector<const Curtain*> running;
};
