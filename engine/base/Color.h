#pragma once
#include <cstdint>

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
};

/// From digits as artists write them: 0xFF8000.
constexpr Color ColorOf(std::uint32_t digits, float opacity = 1)
{
    return {(digits >> 16 & 0xFF) / 255.0f, (digits >> 8 & 0xFF) / 255.0f, (digits & 0xFF) / 255.0f, opacity};
}
