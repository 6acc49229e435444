#pragma once
#include "engine/base/Color.h"

#include <vector>

class Description;

/// The colour at one moment of the day: 0 is the midnight that begins it, 1 the one that ends it.
struct ColorKey
{
    float position = 0;
    Color color;

    void Describe(Description& description);
};

/// Linear between its keys, level before and after them.
using Gradient = std::vector<ColorKey>;
Color ColorAt(const Gradient& gradient, float position);  // white without keys

/// The colours of a scene's light over a day. In place of ambient ones that it lacks there are those of the hour.
struct DayNightLightningPreset
{
    Gradient ambientSkyColor;
    Gradient ambientEquatorColor;
    Gradient ambientGroundColor;
    Gradient directionalLightColor;
    Gradient nightDirectionalLightColor;
    float lamps = 0;  // how bright they are at least, 1 = as at dusk: rooms without a sun have them on by day, too

    void Describe(Description& description);
};
