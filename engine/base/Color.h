#pragma once
#include <cstdint>

struct Color
{
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
};

// So that colours can be tweened and mixed.
constexpr Color operator+(const Color& a, const Color& b) { return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a}; }
constexpr Color operator*(const Color& color, float share)
{
    return {color.r * share, color.g * share, color.b * share, color.a * share};
}
constexpr Color operator-(const Color& a, const Color& b) { return a + b * -1; }

/// From digits as artists write them: 0xFF8000.
constexpr Color ColorOf(std::uint32_t digits, float opacity = 1)
{
    return {(digits >> 16 & 0xFF) / 255.0f, (digits >> 8 & 0xFF) / 255.0f, (digits & 0xFF) / 255.0f, opacity};
}
