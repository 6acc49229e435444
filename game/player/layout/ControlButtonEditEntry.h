#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Pointer.h"

class ControlButtonEntry;

/// Stands for a touch control while the player arranges them: looks like it, and takes it along when it is dragged.
class ControlButtonEditEntry : public Element, public PointerListener
{
public:
    void StandFor(ControlButtonEntry& shown);

    bool CatchesPointer() const override { return true; }
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

protected:
    void OnFrame() override { FollowControl(); }

private:
    void FollowControl();

    Ref<ControlButtonEntry> control;
    glm::vec3 grip{0};  // from the finger to the own place
};
