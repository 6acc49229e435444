#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

/// From where a picture is drawn, and how much it shows.
struct ViewPoint
{
    glm::vec3 eye{0, 1.42f, -2};
    glm::quat rotation{1, 0, 0, 0};
    float fieldOfView = 54;  // degrees, top to bottom
    float farClip = 400;     // nothing is drawn beyond

    // Without perspective, as maps are drawn: half the metres from top to bottom. 0 = with it.
    float orthographicSize = 0;

    static ViewPoint Towards(glm::vec3 eye, glm::vec3 target, float fieldOfView = 54);

    glm::vec3 Ahead() const { return rotation * glm::vec3(0, 0, 1); }
    glm::mat4 View() const;
    glm::mat4 Projection(float widthToHeight) const;
    float GetReach(float distance) const;  // how far above its middle the picture ends there, in metres

    /// Of the picture's height, for something so many metres high.
    float GetShare(glm::vec3 place, float height) const { return height / 2 / GetReach(glm::distance(place, eye)); }
};
