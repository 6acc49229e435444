/*
 * Evaluates a curve by finding the two keys around a time and blending between them.
 */
#include "engine/tween/KeyCurve.h"

#include "engine/data/Describe.h"

#include <algorithm>

void KeyCurve::Key::Describe(Description& description) { FIELDS(time, value); }
void KeyCurve::Describe(Description& description) { FIELDS(keys); }

float KeyCurve::At(float time) const
{
    if (keys.empty())
        return 0;
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin())
        return next->value;
    const Key& from = *(next - 1);
    if (next == keys.end())
        return from.value;

    // Never divides by 0: `next` is strictly later than `time`, and `from` is not. A quarter of
    // the way in time gives 0.156 of the rise.
    const float t = (time - from.time) / (next->time - from.time);
    return from.value + (next->value - from.value) * t * t * (3 - 2 * t);
}
