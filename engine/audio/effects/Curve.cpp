/*
 * Reads a curve of evenly spread points, of which there must be at least one.
 */
#include "engine/audio/effects/Curve.h"

#include <algorithm>
#include <cmath>

float Curve::At(float share) const
{
    if (points.size() == 1)
        return points.front();
    const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(points.size() - 1);
    // At share 1 this stays on the last pair. Points 100, 200, 400 at 0.75 give place 1.5, so 300.
    const size_t left = std::min(static_cast<size_t>(place), points.size() - 2);
    return std::lerp(points[left], points[left + 1], place - static_cast<float>(left));
}
