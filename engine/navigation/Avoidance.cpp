#include "engine/navigation/Avoidance.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <optional>
#include <vector>

using glm::vec2;

namespace
{
/// Velocities to the left of this line lead past somebody, those to its right into him.
struct Border
{
    vec2 point;
    vec2 direction;
};

float Cross(vec2 a, vec2 b) { return a.x * b.y - a.y * b.x; }

Border BorderAgainst(const Passer& self, const Passer& other)
{
    constexpr float foresight = 0.5f;  // seconds
    constexpr float parting = 0.1f;    // for two who touch already
    const vec2 between = other.position - self.position;
    const vec2 approach = self.velocity - other.velocity;
    const float radii = self.radius + other.radius;
    const float gap = glm::dot(between, between) - radii * radii;
    const float seconds = gap > 0 ? foresight : parting;

    // Approaches that end in the other form a cone, which begins round this one, for what comes later does not matter.
    const vec2 nearest = between / seconds;
    const vec2 beside = approach - nearest;
    const float along = glm::dot(beside, between);
    vec2 direction, change;
    if (gap <= 0 || (along < 0 && along * along > radii * radii * glm::dot(beside, beside)))
    {
        const float distance = glm::length(beside);
        const vec2 outwards = distance > 0 ? beside / distance : vec2(1, 0);
        direction = {outwards.y, -outwards.x};
        change = outwards * (radii / seconds - distance);
    }
    else
    {
        const float side = Cross(between, beside) > 0 ? 1 : -1;
        const vec2 across = vec2(-between.y, between.x) * side;
        direction = (between * std::sqrt(gap) + across * radii) * side / glm::dot(between, between);
        change = direction * glm::dot(approach, direction) - approach;
    }
    return {self.velocity + change * (other.givesWay ? 0.5f : 1.0f), direction};
}

/// Of all velocities on the last border, the nearest to the wanted one that the borders before it allow.
std::optional<vec2> FindOnLast(std::span<const Border> borders, vec2 wanted, float fastest)
{
    const Border& last = borders.back();
    const float middle = -glm::dot(last.point, last.direction);
    const float reach = middle * middle + fastest * fastest - glm::dot(last.point, last.point);
    if (reach < 0)
        return {};
    float from = middle - std::sqrt(reach);
    float to = middle + std::sqrt(reach);
    for (const Border& border : borders.first(borders.size() - 1))
    {
        const float turn = Cross(last.direction, border.direction);
        const float outside = Cross(border.direction, last.point - border.point);
        if (std::abs(turn) < 1e-5f)
        {
            if (outside < 0)
                return {};
        }
        else if (turn > 0)
            to = std::min(to, outside / turn);
        else
            from = std::max(from, outside / turn);
    }
    if (from > to)
        return {};
    return last.point + last.direction * glm::clamp(glm::dot(wanted - last.point, last.direction), from, to);
}

bool Allows(const Border& border, vec2 velocity) { return Cross(border.direction, velocity - border.point) >= 0; }

std::optional<vec2> FindAllowed(std::span<const Border> borders, vec2 wanted)
{
    const float fastest = glm::length(wanted);
    vec2 velocity = wanted;
    for (std::size_t i = 0; i < borders.size(); ++i)
    {
        if (Allows(borders[i], velocity))
            continue;
        const std::optional<vec2> found = FindOnLast(borders.first(i + 1), wanted, fastest);
        if (!found)
            return {};
        velocity = *found;
    }
    return velocity;
}
}  // namespace

vec2 AvoidOthers(const Passer& self, vec2 wanted, std::span<const Passer> others)
{
    std::vector<Border> borders;
    for (const Passer& other : others)
        borders.push_back(BorderAgainst(self, other));

    if (std::ranges::all_of(borders, [&](const Border& border) { return Allows(border, wanted); }))
        return wanted;

    // Everybody gives way a little to the left, so that two who meet do not stop in front of each other.
    constexpr float aLittle = 0.05f;
    wanted += vec2(-wanted.y, wanted.x) * aLittle;
    for (int attempt = 0; attempt < 100; ++attempt)
    {
        if (const std::optional<vec2> velocity = FindAllowed(borders, wanted))
            return *velocity;
        constexpr float step = 0.2f;  // in a throng they come nearer to each other
        for (Border& border : borders)
            border.point += vec2(border.direction.y, -border.direction.x) * step;
    }
    return vec2(0);
}
