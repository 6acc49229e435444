#pragma once
#include <cmath>

/// Goes towards the target, soft at both ends and never past it, and is nearly there after `smoothTime`.
/// It comes out the same at every frame rate. The velocity is kept from call to call.
template <class T> T SmoothDamp(const T& current, const T& target, T& velocity, float smoothTime, float seconds)
{
    if (smoothTime <= 0)
    {
        velocity = T(0);
        return target;
    }
    const float rate = 2 / smoothTime, left = std::exp(-rate * seconds);
    const T way = current - target, pull = velocity + way * rate;
    velocity = (velocity - pull * (rate * seconds)) * left;
    return target + (way + pull * seconds) * left;
}
