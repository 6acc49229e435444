#include "engine/render/Camera.h"

#include <glm/gtc/matrix_transform.hpp>

glm::mat4 Camera::View() const { return glm::lookAtLH(eye, target, glm::vec3(0, 1, 0)); }

glm::mat4 Camera::Projection(float widthToHeight) const
{
    return glm::perspectiveLH_NO(glm::radians(fieldOfView), widthToHeight, 0.05f, 400.0f);
}
