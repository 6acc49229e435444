#pragma once
#include <vector>

class Description;

/// A course that data draws: through its keys, level in each of them, before and after.
struct KeyCurve
{
    struct Key
    {
        float time = 0;
        float value = 0;

        void Describe(Description& description);
    };
    std::vector<Key> keys;  // in the order of their times

    float At(float time) const;  // 0 without keys
    void Describe(Description& description);
};
