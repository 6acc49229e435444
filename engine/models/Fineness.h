#pragma once
#include <algorithm>
#include <cmath>

/// Of how many straight pieces the curves of all models are made.
namespace Fineness
{
/// Per quarter turn, for a round edge or corner that looks so at arm's length.
inline int ForEdge(float radius)
{
    const float limits[] = {0.012f, 0.04f, 0.07f, 0.15f, 0.4f};
    return 1 + static_cast<int>(std::upper_bound(std::begin(limits), std::end(limits), radius) - std::begin(limits));
}

/// The same for a ball, a bow, or a rod seen from above: their outline gives every corner away.
inline int ForRound(float radius)
{
    const float limits[] = {0.012f, 0.025f, 0.045f, 0.075f, 0.12f, 0.2f};
    return 2 + static_cast<int>(std::upper_bound(std::begin(limits), std::end(limits), radius) - std::begin(limits));
}

/// What is left of that many in the distance. `detail` 1 is close up.
inline int FromAfar(int segments, float detail)
{
    constexpr float nearlyOneMore = 0.2f;
    return std::max(static_cast<int>(segments * std::sqrt(detail) + nearlyOneMore), 1);
}

/// None longer than `grid`; 0 = one is enough.
inline int Pieces(float length, float grid)
{
    constexpr float most = 500;
    return grid > 0 && length > grid ? static_cast<int>(std::min(std::ceil(length / grid), most)) : 1;
}
}  // namespace Fineness
