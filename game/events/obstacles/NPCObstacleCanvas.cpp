/*
 * Describes the panel that SetScared switches on.
 */
#include "game/events/obstacles/NPCObstacleCanvas.h"

#include "engine/scene/Describe.h"

DESCRIBE(NPCObstacleCanvas) { FIELDS(scaredPanel); }
