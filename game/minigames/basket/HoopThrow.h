#pragma once
#include <glm/vec3.hpp>
#include <optional>

class Description;

/// Turns where the player looks into the way of her ball: a high curve into the ring, as exact as her aim.
struct HoopThrow
{
    float steepness = 62;   // degrees at which the ball sets off
    float aimAbove = 0.2f;  // metres above the ring: whoever looks there hits it
    float widest = 14;      // degrees aside, or above and below; farther away she means something else
    float highest = 20;
    float sideShare = 0.7f;     // of a mistake aside that counts
    float powerShare = 0.006f;  // more speed for each degree too high, less for each too low

    void Describe(Description& description);

    /// The speed with which the ball leaves that place; nothing if she does not aim at the ring. The drag is that of
    /// its body.
    std::optional<glm::vec3> FindSpeed(glm::vec3 eyes, glm::vec3 look, glm::vec3 ball, glm::vec3 ring,
                                       float drag) const;
};
