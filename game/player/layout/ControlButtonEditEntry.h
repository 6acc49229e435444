#pragma once
#include "engine/ui/Control.h"

class ControlButtonEntry;

/// Stands for a touch control while the player arranges them: looks like it, and takes it along when it is dragged.
/// Keys and buttons hold it, move it and let it go.
class ControlButtonEditEntry : public Control
{
public:
    void StandFor(ControlButtonEntry& shown);

    void Use() override;
    bool TakeStep(glm::ivec2 way) override;
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;
    void Paint(ScreenPieces& painter, ScreenPainter::Rect rect) override;

protected:
    void OnFrame() override { FollowControl(); }

private:
    void Select() const;
    void FollowControl();
    void LeadControl();

    Ref<ControlButtonEntry> control;
    glm::vec3 grip{0};    // from the finger to the own place
    bool isHeld = false;  // by a key
};
