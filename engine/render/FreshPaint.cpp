/*
 * Names the reach as the one described field of FreshPaint.
 */
#include "engine/render/FreshPaint.h"

#include "engine/scene/Describe.h"

DESCRIBE(FreshPaint) { FIELDS(reach); }
