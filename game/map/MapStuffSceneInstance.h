#pragma once
#include "engine/scene/Managers.h"

class Camera;
class MapMarkerScript;

/// What a place has for its map.
class MapStuffSceneInstance : public SceneInstance<MapStuffSceneInstance>
{
public:
    void Describe(Description& description) override;

    Ref<Camera> mapCamera;  // looks down on it
    Ref<MapMarkerScript> mapMarker;
    Ref<SceneObject> boundaryKiriBawah, boundaryKananAtas;  // its lower left and upper right corners
    float camMinZoom = 10, camMaxZoom = 30;                 // half the metres that are seen from top to bottom
};
