#pragma once
#include <vector>

class Description;

/// A course that data draws: through its keys, in each with the given slopes. Before and after them it stays level.
struct KeyCurve
{
    struct Key
    {
        float time = 0;
        float value = 0;
        float slopeBefore = 0;
        float slopeAfter = 0;

        void Describe(Description& description);
    };
    std::vector<Key> keys;  // in the order of their times

    float At(float time) const;  // 0 without keys
    void Describe(Description& description);
};
