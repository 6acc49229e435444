#pragma once
#include "engine/scene/Scene.h"

class Camera;
class MapMarkerScript;

/// Looks down on the player for the small map in the corner, and turns with her. What is higher than she can reach is
/// cut off, so roofs and trees hide nothing. Her mark stays at the edge of the map while it is farther away.
class MinimapCameraScript : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Follow(glm::vec3 player, float yaw);
    void KeepInSight(const MapMarkerScript& mark) const;

    float mapMarkerBoundaryDistanceFromEdge = 1;  // metres
    Ref<SceneObject> picture;                     // that shows what the camera sees

    float secondsToNext = 0, shownYaw = 0;
    Camera* camera = nullptr;
};
