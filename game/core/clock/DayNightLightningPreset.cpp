/*
 * Describes the light colours of a day and blends neighbouring keys.
 */
#include "game/core/clock/DayNightLightningPreset.h"

#include "engine/data/Describe.h"

#include <algorithm>

DESCRIBE(ColorKey) { FIELDS(position, color); }

DESCRIBE(DayNightLightningPreset)
{
    FIELDS(ambientSkyColor, ambientEquatorColor, ambientGroundColor, directionalLightColor, nightDirectionalLightColor,
           lamps);
}

Color ColorAt(const Gradient& gradient, float position)
{
    if (gradient.empty())
        return {};
    // Needs keys sorted by position. The key found lies strictly after the position, so the
    // division below never meets 0. Between keys at 0.2 and 0.6, 0.3 is a quarter of the way.
    const auto next = std::ranges::upper_bound(gradient, position, {}, &ColorKey::position);
    if (next == gradient.begin() || next == gradient.end())
        return next == gradient.end() ? gradient.back().color : next->color;
    const ColorKey& last = *(next - 1);
    return last.color + (next->color - last.color) * ((position - last.position) / (next->position - last.position));
}
