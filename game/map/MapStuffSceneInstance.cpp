/*
 * Names the fields through which a scene hands its camera, mark and bounds over.
 */
#include "game/map/MapStuffSceneInstance.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/map/MapMarkerScript.h"

DESCRIBE(MapStuffSceneInstance)
{
    FIELDS(mapCamera, mapMarker, boundaryKiriBawah, boundaryKananAtas, camMinZoom, camMaxZoom);
}
