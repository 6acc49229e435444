#include "game/quests/dialogue/SpeakerView.h"

#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <cmath>

using glm::vec3;

ViewPoint ViewOfSpeaker(vec3 face, vec3 eyes)
{
    constexpr float distance = 1.55f, awayFromWalls = 0.2f;
    constexpr float down = 10, aside = 9;  // degrees
    const vec3 back = glm::normalize(vec3(eyes.x - face.x, 0, eyes.z - face.z));
    const auto wall = Physics::CastRay(face, back, distance + awayFromWalls, Layers({0, 12}));
    const float room = wall ? std::max(wall->distance - awayFromWalls, 0.5f) : distance;

    ViewPoint view;
    view.eye = face + back * room;
    view.rotation = RotationOf({down, glm::degrees(std::atan2(-back.x, -back.z)) + aside, 0});
    return view;
}
