/*
 * Describes the one field of a battery, its charge in seconds.
 */
#include "game/extensions/robots/TrashRobotBatteryPickable.h"

#include "engine/scene/Describe.h"

DESCRIBE(TrashRobotBatteryPickable) { FIELDS(batteryDuration); }
