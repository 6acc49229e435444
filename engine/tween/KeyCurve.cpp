#include "engine/tween/KeyCurve.h"

#include "engine/data/Describe.h"

#include <algorithm>

void KeyCurve::Key::Describe(Description& description) { FIELDS(time, value, slopeBefore, slopeAfter); }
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

    const float length = next->time - from.time;
    const float t = (time - from.time) / length;
    const float way = t * t * (3 - 2 * t);
    const float slopes = from.slopeAfter * (1 - t) - next->slopeBefore * t;
    return from.value + (next->value - from.value) * way + slopes * length * t * (1 - t);
}
