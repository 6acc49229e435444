#pragma once
#include "engine/scene/Listed.h"

/// A cord through the world, such as that of a fishing rod.
class Line : public Listed<Line>
{
public:
    void Describe(Description& description) override;

    std::vector<glm::vec3> points;  // in the world
    float thickness = 0.01f;
    std::string paint = "white";
};
