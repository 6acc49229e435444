#pragma once
#include "engine/audio/basics/Sound.h"

/// A value that reaches its goal in time, not at once: a jump in volume is heard as a click.
struct Glide
{
    float value = 1, goal = 1, step = 0;

    void To(float newGoal, float seconds)
    {
        constexpr float ShortestSeconds = 0.005f;
        goal = newGoal;
        step = (goal - value) / (SampleRate * (seconds > ShortestSeconds ? seconds : ShortestSeconds));
    }

    float Next()
    {
        value += step;
        const bool isThere = step >= 0 ? value >= goal : value <= goal;
        if (isThere)
        {
            value = goal;
            step = 0;
        }
        return value;
    }

    bool IsSilent() const { return value == 0 && goal == 0; }
};
