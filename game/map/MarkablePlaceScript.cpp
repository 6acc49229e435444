/*
 * Names the field whose enum name a mark's target can match.
 */
#include "game/map/MarkablePlaceScript.h"

#include "engine/scene/Describe.h"

DESCRIBE(MarkablePlaceScript) { FIELDS(markablePlaceIDEnum); }
