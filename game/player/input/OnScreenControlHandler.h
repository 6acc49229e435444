#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Pointer.h"

struct Finger;

/// A control on a phone's screen. What a finger that was put on it does, wherever it goes, counts for one of the
/// controls in data/input.json. Its pivot is its middle.
class OnScreenControlHandler : public Element, public PointerListener
{
public:
    void Describe(Description& description) override;
    bool CatchesPointer() const override { return true; }
    bool ListensFor(PointerMoment moment) override { return moment == PointerMoment::Down; }
    void Hear(PointerMoment moment, const Pointer& pointer) override;

protected:
    void OnFrame() override;
    void OnDisabled() override;

    virtual void Follow(const Finger& finger) = 0;
    virtual bool TakesWaitingFingers() const { return false; }  // that were there before it could feel them
    glm::vec2 GetWayTo(const Finger& finger) const;             // from its middle, as a share of its size
    void SendValue(glm::vec2 newValue);                         // until another one, or until the finger is lifted

    static void PaintDisc(ScreenPieces& painter, glm::vec2 middle, float size, bool isPressed,
                          const Color& color = ScreenColors::Paper);

    std::string controlPath;  // "Touch/Jump"
    glm::vec2 value{0};

private:
    int pointer = 0;  // of the finger; 0 = none
};
