#pragma once
#include "engine/scene/Scene.h"

#include <glm/vec2.hpp>

class Camera;

/// Keeps the board over somebody's head in sight as long as the face is: no eaves and no branches hide it, and where
/// the edge of the screen or the display is in its way, it goes round the head.
class StaysInSight : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override { home = object->GetLocalPosition(); }
    void OnLateFrame() override;

private:
    glm::vec2 FindWay(const Camera& eyes) const;

    float aboveFace = 0.6f;  // metres

    glm::vec3 home{0};
    glm::vec2 way{0};  // that it has gone, in shares of the picture
};
