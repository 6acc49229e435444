/*
 * Chooses the camera that fills the screen and converts between the world and its picture. In
 * picture places x and y run from 0 to 1, with 0.5 in the middle, and z is the metres ahead.
 * ToPicture divides by GetReach and ToWorld multiplies by it, so that they undo each other for
 * what lies ahead.
 */
#include "engine/render/Camera.h"

#include "engine/render/CameraCrop.h"
#include "engine/render/Picture.h"
#include "engine/scene/Describe.h"

#include <tuple>

DESCRIBE(Camera)
{
    FIELDS(fieldOfView, orthographicSize, signScale, farClip, priority, layers, imageWidth, imageHeight,
           imagesPerSecond, backdrop, hour, isPlain);
}

void Camera::OnEnabled()
{
    static long turns = 0;
    // Among cameras of equal priority the one enabled last wins, which GetActive reads from this.
    turn = ++turns;
    Listed::OnEnabled();
}

Camera* Camera::GetActive()
{
    Camera* active = nullptr;
    for (Camera* camera : GetRunning())
        if (camera && !camera->HasImage()
            && (!active || std::tie(active->priority, active->turn) < std::tie(camera->priority, camera->turn)))
            active = camera;
    return active;
}

bool Camera::IsInView(glm::vec3 place)
{
    const Camera* const camera = GetActive();
    const glm::vec3 seen = camera ? camera->ToPicture(place) : glm::vec3(0);
    // Height is not tested. Without a camera z is 0, and nothing is in view.
    return seen.z > 0 && seen.x > 0 && seen.x < 1;
}

ViewPoint Camera::GetViewPoint() const
{
    return {object->GetPosition(), object->GetRotation(), fieldOfView, farClip, orthographicSize};
}

unsigned Camera::GetImage() const { return Picture::GetImage(*this); }

float Camera::GetWidthToHeight() const
{
    return HasImage() ? float(imageWidth) / imageHeight : Picture::GetWidthToHeight();
}

/// How far the picture reaches to the right and upwards, so many metres ahead.
glm::vec2 Camera::GetReach(float distance) const
{
    const float widthToHeight = GetWidthToHeight();
    // With a share of 0.75 the whole screen, bars included, reaches 1 / 0.75 = 1.33 times as far.
    return glm::vec2(widthToHeight, 1) * GetViewPoint().GetReach(distance) / CameraCrop::GetShare(*this, widthToHeight);
}

glm::vec3 Camera::ToPicture(glm::vec3 world) const
{
    const glm::vec3 seen = glm::inverse(object->GetRotation()) * (world - object->GetPosition());
    // abs keeps left and right in place for what lies behind.
    const glm::vec2 place = glm::vec2(seen) / GetReach(std::abs(seen.z));
    return {place * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ToWorld(glm::vec3 picture) const
{
    const glm::vec2 place = (glm::vec2(picture) * 2.0f - 1.0f) * GetReach(picture.z);
    return object->GetPosition() + object->GetRotation() * glm::vec3(place, picture.z);
}

glm::vec3 Camera::GetDirection(glm::vec2 picture) const
{
    return glm::normalize(ToWorld({picture, 1}) - object->GetPosition());
}
