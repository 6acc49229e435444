/*
 * Turns looks into two events and bridges short looks away. With a delay of 0.5 seconds, looking
 * back after 0.3 cancels the waiting call, and neither event is raised.
 */
#include "game/interaction/GenericHoverableScript.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

#include <utility>

DESCRIBE(GenericHoverableScript) { FIELDS(OnHovered, OnUnhovered, unhoveredExecuteDelay); }

void GenericHoverableScript::Hovered()
{
    Tweens::CancelAll(*object);  // also what the last look has set going
    if (!std::exchange(isHovered, true))
        OnHovered.Raise();
}

void GenericHoverableScript::Unhovered()
{
    if (unhoveredExecuteDelay <= 0)
        return ExecuteUnhovered();
    // Being told again starts the wait anew instead of adding a second call.
    Tweens::CancelAll(*object);
    CallLater(this, unhoveredExecuteDelay, [this] { ExecuteUnhovered(); });
}

void GenericHoverableScript::ExecuteUnhovered()
{
    isHovered = false;
    OnUnhovered.Raise();
}
