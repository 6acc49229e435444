#pragma once
#include <optional>

/// How something looks from afar, by the share of the picture's height that it takes up.
struct LODGroup
{
    static constexpr float Person = 1.2f;  // metres

    float height = 0;             // metres, of all that comes and goes together; 0 = each thing has its own
    float cull = 0;               // below that share it is not drawn
    std::optional<float> level1;  // below that one its coarsest mesh is; without it the distance decides
};
