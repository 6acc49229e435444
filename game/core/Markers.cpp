/*
 * Gives each marker an empty description, for none has any fields.
 */
#include "game/core/Markers.h"

#include "engine/data/Describe.h"

DESCRIBE(LayersAndTags) {}
DESCRIBE(Box_Gizmo) {}
DESCRIBE(Sphere_Gizmo) {}
