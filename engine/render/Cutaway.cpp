/*
 * Names the size and the open side as a Cutaway's described fields.
 */
#include "engine/render/Cutaway.h"

#include "engine/scene/Describe.h"

DESCRIBE(Cutaway) { FIELDS(size, hasOpenSide); }
