/*
 * Finds the launch velocity that takes a ball into a ring. The look is compared with the line from
 * the eyes to a point above the ring; beyond the limits there is no answer. Within them, the
 * flight time yields the level and upward speeds, which the error in aim then distorts.
 */
#include "game/minigames/basket/HoopThrow.h"

#include "engine/data/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"

#include <cmath>
#include <glm/glm.hpp>

using glm::vec3;

DESCRIBE(HoopThrow) { FIELDS(steepness, aimAbove, widest, highest, sideShare, powerShare); }

static float LevelLength(vec3 way) { return std::hypot(way.x, way.z); }
static float GetRise(vec3 way) { return glm::degrees(std::atan2(way.y, LevelLength(way))); }

std::optional<vec3> HoopThrow::FindSpeed(vec3 eyes, vec3 look, vec3 ball, vec3 ring, float drag) const
{
    const vec3 aim = ring + vec3(0, aimAbove, 0) - eyes;
    // Brings the difference between -180 and 180: headings of 359 and 1 are 2 degrees apart, not
    // 358.
    const float aside = std::remainder(GetHeading(look) - GetHeading(aim), 360.0f);
    const float above = GetRise(look) - GetRise(aim);
    if (std::abs(aside) > widest || std::abs(above) > highest)
        return {};

    // How long it flies decides how fast it sets off in each direction.
    const vec3 way = ring - ball;
    const float gravity = -Physics::gravity.y, distance = LevelLength(way);
    // The start has to be steeper than the straight line to the ring, or the root below would be
    // taken of a negative number. With the default of 62, this takes over when the ring lies more
    // than 47 degrees above the ball.
    const float steep = glm::radians(std::max(steepness, GetRise(way) + 15));
    const float seconds = std::sqrt(2 * (distance * std::tan(steep) - way.y) / gravity);
    // Without drag, the divisions below would be by zero.
    const float slowness = std::max(drag, 0.001f);
    const float reach = (1 - std::exp(-slowness * seconds)) / slowness;  // with a speed of 1
    const float firstStep = gravity * Time::PhysicsStep / 2 * seconds;   // in which it falls before it flies
    const float fall = gravity * (seconds - reach) / slowness + firstStep;
    const float heading = glm::radians(GetHeading(way) + aside * sideShare);
    const vec3 speed(std::sin(heading) * distance / reach, (way.y + fall) / reach,
                     std::cos(heading) * distance / reach);
    // By default, looking 10 degrees too high makes the throw 6 percent faster.
    return speed * (1 + above * powerShare);
}
