/*
 * Writes the hour and minute it is told with two digits each, so 7 and 5 become 07:05.
 */
#include "game/core/clock/TimeDisplay.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Label.h"

#include <fmt/format.h>

DESCRIBE(TimeDisplay)
{
    FIELDS(text);
    OPERATION(OnTimeChanged);
}

void TimeDisplay::OnTimeChanged(int hour, int minute, float /*time*/)
{
    text->SetText(fmt::format("{:02}:{:02}", hour, minute));
}
