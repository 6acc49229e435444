#pragma once
#include "engine/scene/Listed.h"

#include <glm/vec2.hpp>

namespace Ombrith
{
/// Where passers-by may stop for a while, looking along its z axis: before a stall, at a shop window.
class Waypoint : public Listed<Waypoint>
{
public:
    void Describe(Description& description) override;

    bool isSkipIdlePos = false;  // nobody stops here now, as before a stall that is closed

private:
    float pedestrianStopChance = 50;           // percent of those who come past
    glm::vec2 pedestrianStopRandomDur{4, 12};  // seconds
};
}  // namespace Ombrith
