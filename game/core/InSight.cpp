/*
 * Judges by the active camera whether somebody at a place is seen, from his position in the
 * picture and from rays against fixed things. The two answers are not opposites: somebody
 * uncovered who stands close by, but outside the picture, is neither in sight nor hidden.
 */
#include "game/core/InSight.h"

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "game/core/Layer.h"

using glm::vec3;

static bool IsInPicture(const Camera& camera, vec3 place)
{
    constexpr float beside = 0.1f;  // of the picture's width, for people are wide
    const vec3 seen = camera.ToPicture(place);
    // Only the sides and what lies behind the camera are ruled out, not what is too high or low.
    return seen.z > 0 && seen.x > -beside && seen.x < 1 + beside;
}

static bool IsCovered(const Camera& camera, vec3 place, float before = 0)
{
    const vec3 eyes = camera.object->GetPosition(), head = place + vec3(0, 1.3f, 0);
    const vec3 aside = camera.object->GetRotation() * vec3(0.4f, 0, 0);
    const auto isCovered = [&](vec3 part)
    {
        const float way = glm::distance(part, eyes) - before;
        // The ray ends before metres short: with 1.6, a part 10 metres away is tested for 8.4.
        return way > 0 && Physics::CastRay(eyes, part - eyes, way, fixedLayers).has_value();
    };
    // One free ray of the three is enough to see him.
    return isCovered(head - aside) && isCovered(head) && isCovered(head + aside);
}

bool IsInSight(vec3 place)
{
    constexpr float ownStall = 1.6f;  // metres; he is seen over it
    const Camera* const camera = Camera::GetActive();
    return camera && IsInPicture(*camera, place) && !IsCovered(*camera, place, ownStall);
}

bool IsHidden(vec3 place)
{
    constexpr float far = 6;  // metres
    const Camera* const camera = Camera::GetActive();
    if (!camera)
        return true;
    const bool isFar = glm::distance(camera->object->GetPosition(), place) > far;
    return (isFar && !IsInPicture(*camera, place)) || IsCovered(*camera, place);
}
