#pragma once
#include "engine/scene/Scene.h"

class MapMarkerScript;

/// Looks down on the player for the small map in the corner, and turns with her. Her mark stays at the edge of the map
/// while it is farther away.
class MinimapCameraScript : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnLateFrame() override;

private:
    void KeepInSight(const MapMarkerScript& mark) const;

    float mapMarkerBoundaryDistanceFromEdge = 1;  // metres
};
