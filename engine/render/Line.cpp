/*
 * Names the three fields that describe a cord.
 */
#include "engine/render/Line.h"

#include "engine/scene/Describe.h"

DESCRIBE(Line) { FIELDS(points, thickness, paint); }
