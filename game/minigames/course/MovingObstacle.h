#pragma once
#include "engine/scene/Scene.h"

class Body;

/// Takes something along its waypoints, round and round, whoever is in the way.
class MovingObstacle : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;
    void OnPhysicsStep() override;

private:
    std::vector<Ref<SceneObject>> waypoint;
    Ref<Body> movingObstacleObj;
    float movingSpeed = 1;  // metres a second

    std::size_t targetIndex = 0;
};
