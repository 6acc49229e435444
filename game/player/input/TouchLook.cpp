/*
 * Passes on how far the finger has moved, not where it is, so a thumb at rest turns nothing.
 */
#include "game/player/input/TouchLook.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Screens.h"

DESCRIBE(TouchLook)
{
    OnScreenControlHandler::Describe(description);
    FIELDS(speed);
}

void TouchLook::Follow(const Finger& finger)
{
    Input::MoveControl(controlPath, finger.moved / Screens::GetPixelsPerUnit() * speed);
}
