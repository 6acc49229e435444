#pragma once
#include <cstdint>
#include <initializer_list>
#include <vector>

class Description;

/// Some of the 32 layers. In data it is the list of their numbers: [0, 12]
struct LayerMask
{
    std::uint32_t bits = 0;

    constexpr bool Has(int layer) const { return layer >= 0 && layer < 32 && (bits >> layer & 1); }
};

constexpr LayerMask Layers(std::initializer_list<int> numbers)
{
    LayerMask mask;
    for (const int number : numbers)
        mask.bits |= 1u << number;
    return mask;
}

inline constexpr LayerMask allLayers{~0u};

void Describe(Description& description, LayerMask& mask);

/// What belongs to a layer and whom it meets: bumps into, or triggers.
struct LayerRule
{
    int number = 0;
    LayerMask meets;
    bool isScenery = false;  // people walk on it or around it

    void Describe(Description& description);
};

/// Of data/physics/layers.json. A layer that is not there meets nobody.
const LayerRule& GetLayer(int number);
