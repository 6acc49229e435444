#include "game/quests/dialogue/SpeakerView.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "game/core/Layer.h"

#include <algorithm>
#include <array>
#include <cmath>

using glm::vec3;

static constexpr float distance = 1.55f;  // from which somebody is seen best, in metres

/// Also what is for sale on a counter.
static constexpr LayerMask solid = Layers({Layer::Default, Layer::Prompt, Layer::Pickable});
static constexpr LayerMask solidAndPeople = Layers({Layer::Default, Layer::Prompt, Layer::Character, Layer::Pickable});

/// As high as the face, unless something stands between them that she sees over. Whoever is too close is seen from
/// behind her, as far as there is room, and whoever is far away from nearer, past all who stand between them.
static vec3 FindEye(vec3 face, vec3 eyes)
{
    vec3 way(eyes.x - face.x, 0, eyes.z - face.z);
    const vec3 back = glm::normalize(way);
    const auto findWall = [&](vec3 from, float reach) { return Physics::CastRay(from, back, reach, solidLayers); };

    constexpr float awayFromWalls = 0.2f, farthest = 2.4f;
    if (glm::length(way) > farthest && !findWall(face, farthest + awayFromWalls))
        way = back * farthest;
    const float missing = std::max(distance - glm::length(way), 0.0f);
    constexpr float aroundLens = 0.25f;  // what is for sale may stand on a counter beside her
    const auto behindHer = Physics::CastBall({eyes.x, face.y, eyes.z}, aroundLens, back, missing, solid);
    const vec3 eye = face + way + back * (behindHer ? behindHer->distance : missing);
    return findWall(face, glm::length(way)) ? vec3(eye.x, eyes.y, eye.z) : eye;
}

/// A post, a radio or a friend may still hide half of the face: then it is seen past that.
static vec3 StepAside(vec3 face, vec3 eye)
{
    const auto seesAll = [face](vec3 from)
    {
        constexpr float breadth = 0.2f, ear = 0.16f;  // from the middle of the face
        const vec3 way = from - face;
        const vec3 aside = glm::normalize(glm::cross(way, vec3(0, 1, 0))) * ear;
        const auto isHidden = [from](vec3 part)
        { return Physics::CastRay(part, from - part, glm::distance(from, part), solidAndPeople).has_value(); };
        return !Physics::CastBall(face, breadth, way, glm::length(way), solidAndPeople)
               && std::ranges::none_of(std::array{face - aside, face, face + aside}, isHidden);
    };
    if (seesAll(eye))
        return eye;
    const vec3 back = glm::normalize(vec3(eye.x - face.x, 0, eye.z - face.z));
    for (const float degrees : {20.0f, -20.0f, 40.0f, -40.0f, 60.0f, -60.0f, 80.0f, -80.0f, 100.0f, -100.0f})
        if (const vec3 aside = face + RotationOf({0, degrees, 0}) * back * distance; seesAll(aside))
            return aside;
    return eye;
}

ViewPoint ViewOfSpeaker(vec3 face, vec3 eyes)
{
    constexpr float narrowness = 2, widest = 72;   // of the view at that distance; degrees
    constexpr float above = 0.35f, aside = 0.31f;  // where the face is, in halves of the picture's height
    const vec3 eye = StepAside(face, FindEye(face, eyes));
    const vec3 way = face - eye;
    const float half = std::min(distance / narrowness / glm::length(way), std::tan(glm::radians(widest / 2)));

    const float down = std::atan2(-way.y, glm::length(vec3(way.x, 0, way.z))) + std::atan(above * half);
    const float right = std::atan2(way.x, way.z) + std::atan(aside * half);
    return {eye, RotationOf({glm::degrees(down), glm::degrees(right), 0}), glm::degrees(2 * std::atan(half))};
}
