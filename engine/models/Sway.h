#pragma once
#include <algorithm>

/// How far the breeze moves a thing, in metres: more the higher up, or the further down if it hangs.
struct Sway
{
    float atZero = 0;
    float perMetre = 0;

    float At(float height) const { return std::max(0.0f, atZero + perMetre * height); }
};
