#pragma once
#include "engine/scene/Scene.h"

class Body;

/// Goes to and fro between where it stands and its offset, and turns. Whoever stands on it goes along.
/// All with the same course keep in step, whenever they came. Its object needs a Body.
class MovingPlatform : public Component
{
public:
    void Describe(Description& description) override;

    float speed = 0;  // metres a second, on average
    glm::vec3 moveOffset{0};
    glm::vec3 rotate{0};  // degrees a second, about each of its own axes

protected:
    void OnStarted() override;
    void OnPhysicsStep() override;

private:
    Ref<Body> body;
    glm::vec3 startPosition{0};
};
