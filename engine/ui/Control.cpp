/*
 * Decides how a pressable piece looks, whether it can be used, and what the pointer does to it.
 * Hear drops every moment while IsUsable says no; otherwise Down presses, with sound and OnPress,
 * and Click calls Use. GetState relies on isAllowed as the canvas last set it, while IsUsable asks
 * the parents anew.
 */
#include "engine/ui/Control.h"

#include "engine/audio/Audio.h"
#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"
#include "engine/ui/pieces/Curtain.h"

DESCRIBE(Control)
{
    Element::Describe(description);
    FIELDS(OnPress, sound, action, otherAction, hint, takesFocus, isFirstFocus);
}

PieceState Control::GetState() const
{
    // isLeaving is left out here, so a closing piece keeps its looks although IsUsable refuses it.
    if (!isInteractive || !isAllowed)
        return PieceState::Disabled;
    if (Screens::IsPressing(*this))
        return PieceState::Pressed;
    const InputDevice device = Input::GetLastDevice();
    const bool usesFingers = device == InputDevice::Touch || (Platform::isPhone && device != InputDevice::Gamepad);
    return Focus::Get() == this && !usesFingers ? PieceState::Focused : PieceState::Idle;
}

bool Control::IsUsable() const
{
    // Goes up to the canvas and includes it, but not beyond: a screen below another one does not
    // take over its flags.
    for (const Element* part = this; part; part = part->IsScreen() ? nullptr : part->GetParentElement())
        if (!part->isInteractive || part->isLeaving || part->opacity <= 0)
            return false;
    const Canvas* const canvas = GetCanvas();
    return !canvas || !Curtain::Covers(*canvas);
}

void Control::Press()
{
    if (!sound.empty())
        Audio::Play(sound);
    OnPress.Raise();
}

std::string Control::GetHintKey() const { return Bindings::GetPrompt("Submit"); }

// An empty name stands for no action and is never looked up.
static bool WasPressed(const std::string& action) { return !action.empty() && Input::WasPressedThisFrame(action); }

bool Control::IsAskedFor() const { return WasPressed(action) || WasPressed(otherAction); }

bool Control::ListensFor(PointerMoment moment)
{
    return moment == PointerMoment::Enter || moment == PointerMoment::Down || moment == PointerMoment::Click;
}

void Control::Hear(PointerMoment moment, const Pointer& pointer)
{
    if (!IsUsable())
        return;
    const Control* const focus = Focus::Get();
    const bool isAboutText = TakesText() || (focus && focus->TakesText());
    if (moment == PointerMoment::Enter && !isAboutText)  // only a click begins to write, or ends it
        Focus::Set(this);
    else if (pointer.button == 0 && moment == PointerMoment::Down)
    {
        Focus::Set(this);
        Press();
    }
    else if (pointer.button == 0 && moment == PointerMoment::Click)
        Use();
}
