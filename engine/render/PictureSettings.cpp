/*
 * Lists the fields of the settings for the engine's description mechanism.
 */
#include "engine/render/PictureSettings.h"

#include "engine/data/Describe.h"

DESCRIBE(PictureSettings)
{
    FIELDS(scale, samples, shadowDistance, shadowSize, hasSoftShadows, lamps, hasPostEffects, finestDetail);
}
