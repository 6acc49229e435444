/*
 * Shows a frame rate from the smoothed frame time, renewed only when a countdown ends.
 */
#include "game/core/cheats/FPSCounter.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

DESCRIBE(FPSCounter)
{
    Label::Describe(description);
    FIELDS(refresh);
}

void FPSCounter::OnFrame() { Count(Time::SmoothDelta()); }

void FPSCounter::Count(float frameSeconds)
{
    refreshTimer = refreshTimer <= 0 ? refresh : refreshTimer - frameSeconds;
    // The fraction is cut off: 0.03 seconds give 33.
    if (refreshTimer <= 0)
        shownFps = static_cast<int>(1 / frameSeconds);
    text = std::to_string(shownFps) + " FPS";
}
