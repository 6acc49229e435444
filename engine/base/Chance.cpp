/*
 * Draws everything from one shared generator, so each additional draw changes all results after
 * it.
 */
#include "engine/base/Chance.h"

#include <random>

// The standard's distributions differ between machines; the generator does not.
static std::mt19937 generator;

void Chance::Seed(std::uint32_t seed) { generator.seed(seed); }

int Chance::Whole(int from, int below)
{
    if (below <= from)
        return from;
    const std::uint64_t width = static_cast<std::int64_t>(below) - from;
    // Scales 32 random bits to the width: with width 6, a draw of 2147483648 gives 3. The product
    // needs 64 bits.
    return static_cast<int>(from + static_cast<std::int64_t>(generator() * width >> 32));
}

float Chance::Number(float from, float to)
{
    constexpr double steps = std::mt19937::max();
    return static_cast<float>(from + (static_cast<double>(to) - from) * (generator() / steps));
}

bool Chance::Happens(float chance) { return generator() < static_cast<double>(chance) * 4294967296.0; }
