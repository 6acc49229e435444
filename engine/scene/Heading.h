#pragma once
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

/// To which side that way leads, seen from above: degrees to the right of the z axis, as an object's angles have them.
inline float GetHeading(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }

/// The rotation of somebody who stands upright and looks there.
inline glm::quat FacingAlong(glm::vec3 way) { return glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0)); }
