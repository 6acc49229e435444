#pragma once
#include "engine/audio/SoundName.h"
#include "engine/scene/Event.h"
#include "engine/ui/Element.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScreenPieces.h"

/// A piece that the player presses or changes: with the mouse, a finger, the keyboard or a gamepad.
class Control : public Element, public PointerListener
{
public:
    void Describe(Description& description) override;

    Event<> OnPress;            // told before anything changes
    SoundName sound{"click"};   // of a press
    std::string action;         // of the input that uses it too, such as "Cancel"
    std::string otherAction;    // that does the same
    std::string hint;           // what its key does to it, for the KeyHints
    bool takesFocus = true;     // keyboard and gamepad can reach it
    bool isFirstFocus = false;  // the first of these has the focus when its screen opens

    PieceState GetState() const;
    bool IsUsable() const;  // now, even if an earlier press of this frame has changed that

    /// It sinks and says so; what it does comes with Use, when it is let go.
    void Press();
    virtual void Use() {}
    virtual bool IsAskedFor() const;  // by its actions

    // For keyboard and gamepad, while it has the focus.
    virtual bool TakeStep(glm::ivec2 /*way*/) { return false; }  // true if that was for it, and not for the focus
    virtual std::string GetHintKey() const;                      // that of Submit, unless it has others
    virtual bool HoldsFocus() const { return false; }            // and all pointers
    virtual void Cancel() {}                                     // what holds the focus
    virtual bool TakePress(const std::string& /*control*/) { return false; }  // of any device; true if for it alone
    virtual bool TakesText() const { return false; }
    virtual void Type(const std::string& /*letterOrKey*/) {}

    bool CatchesPointer() const override { return true; }
    float GetSink() const override { return GetState() == PieceState::Pressed ? ScreenPieces::PressDepth : 0; }
    Control* AsControl() override { return this; }
    bool ListensFor(PointerMoment moment) override;
    void Hear(PointerMoment moment, const Pointer& pointer) override;
};
