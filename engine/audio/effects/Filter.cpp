/*
 * Derives a filter's factors from hertz and narrowness. The clamp stays below half the sample
 * rate, where the tangent has no bound.
 */
#include "engine/audio/effects/Filter.h"

#include "engine/audio/basics/Sound.h"

#include <algorithm>
#include <cmath>

void Filter::SetPitch(float hertz, float narrow)
{
    tuning = std::tan(3.14159265f * std::clamp(hertz, 20.0f, 0.45f * SampleRate) / SampleRate);
    damping = 1 / std::max(narrow, 0.5f);
    balance = 1 / (1 + tuning * (tuning + damping));
}
