#pragma once
#include <glm/vec3.hpp>
#include <vector>

class Description;

/// A value over time. It glides through its keys and rests only where it turns back.
struct Track
{
    struct Key
    {
        void Describe(Description& description);  // the value is a number or a list of three

        float time = 0;
        glm::vec3 value{0};
    };
    std::vector<Key> keys;

    glm::vec3 At(float time, float loopLength) const;  // loopLength 0 = does not loop
    glm::vec3 LastKey(float time) const;               // for what cannot glide
};
