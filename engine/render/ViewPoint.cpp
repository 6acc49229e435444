/*
 * Turns a viewpoint into left-handed matrices with OpenGL's depth range of -1 to 1; an
 * orthographicSize above 0 switches both Projection and GetReach from perspective to parallel.
 */
#include "engine/render/ViewPoint.h"

#include <glm/gtc/matrix_transform.hpp>

ViewPoint ViewPoint::Towards(glm::vec3 eye, glm::vec3 target, float fieldOfView)
{
    // The target must not be at the eye, as a zero vector has no direction.
    return {eye, glm::quatLookAtLH(glm::normalize(target - eye), glm::vec3(0, 1, 0)), fieldOfView};
}

glm::mat4 ViewPoint::View() const
{
    return glm::mat4_cast(glm::inverse(rotation)) * glm::translate(glm::mat4(1), -eye);
}

glm::mat4 ViewPoint::Projection(float widthToHeight) const
{
    constexpr float nearClip = 0.05f;
    const float up = orthographicSize, right = up * widthToHeight;
    return up > 0 ? glm::orthoLH_NO(-right, right, -up, up, nearClip, farClip)
                  : glm::perspectiveLH_NO(glm::radians(fieldOfView), widthToHeight, nearClip, farClip);
}

float ViewPoint::GetReach(float distance) const
{
    // With 90 degrees, 10 metres away: tan(45) * 10 = 10 metres.
    return orthographicSize > 0 ? orthographicSize : std::tan(glm::radians(fieldOfView / 2)) * distance;
}
