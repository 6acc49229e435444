#pragma once
#include "engine/scene/Scene.h"

class PickablesScript;

/// Shows where a thing would stand that the player holds: a ghost of it, green where it fits.
class ObjectPlacer : public Component
{
public:
    void Describe(Description& description) override;

    void ShowGhostOf(PickablesScript* pickable);  // null: none
    bool CanPlace() const { return ghost && isOnSurface && !isGhostColliding; }
    const SceneObject& GetGhost() const { return *ghost; }
    void SnapRotate() { placementYaw += 90; }

    bool isGhostColliding = false;

protected:
    void OnFrame() override;

private:
    Ref<SceneObject> ghost;
    Ref<PickablesScript> placed;
    float placementYaw = 0;
    float maxPlaceDistance = 4;
    bool isOnSurface = false;
};
