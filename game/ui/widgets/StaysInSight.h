#pragma once
#include "engine/scene/Listed.h"

#include <glm/vec2.hpp>

class Camera;

/// Keeps the board over somebody's head in sight as long as the face is: no eaves and no branches hide it, and where
/// the edge of the screen, the display or the board of somebody farther on is in its way, it goes round the head.
/// That over a stand counts as one, too.
class StaysInSight : public Listed<StaysInSight>
{
public:
    void Describe(Description& description) override;

    glm::vec3 home{0};  // of the board, below its parent

protected:
    void OnCreated() override { home = object->GetLocalPosition(); }
    void OnLateFrame() override;

private:
    /// A part of the picture.
    struct Area
    {
        glm::vec2 low{1}, high{0};  // none
    };
    void FindArea(const Camera& eyes);
    bool IsTaken(glm::vec2 found) const;
    glm::vec2 FindWay(const Camera& eyes) const;

    float aboveFace = 0.6f;  // metres

    glm::vec2 way{0};  // that it has gone, in shares of the picture
    Area area;         // of all that is on the board, where it goes
    float ahead = 0;   // metres from the camera
};
