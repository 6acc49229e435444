#include "game/world/Waypoint.h"

#include "engine/scene/Describe.h"

namespace Ombrith
{
DESCRIBE(Waypoint) { FIELDS(isSkipIdlePos, pedestrianStopChance, pedestrianStopRandomDur); }
}  // namespace Ombrith
