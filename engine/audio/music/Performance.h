#pragma once
#include "engine/audio/music/Tune.h"

#include <cstddef>
#include <vector>

/// A key that goes down or up.
struct KeyMove
{
    size_t frame = 0;
    int part = 0;
    int key = 60;
    int force = 0;  // 0 lets the key go, 127 is the hardest
};

/// How people would play a tune: accents, phrases, small mistakes in time. In the order of their frames.
std::vector<KeyMove> Perform(const Tune& tune);
