#pragma once
#include "engine/models/Paint.h"

/// Everything that makes somebody look like themselves. Plain data: save it, compare it, change a part of it.
struct PersonLook
{
    float tall = 1;  // SD 1.0, SMP 1.2, SMA 1.4, adults 1.3 to 1.4
    float wide = 1;
    float head = 1;
    std::string face = "smile";
    std::vector<std::string> wear;  // hair, clothes and extras, from the inside out
    Slots colors;                   // skin, hair, shirt, bottom ...

    bool operator==(const PersonLook&) const = default;
};
