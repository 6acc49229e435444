#include "game/map/MinimapCameraScript.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapStuffSceneInstance.h"

#include <cmath>

using glm::vec3;

DESCRIBE(MinimapCameraScript) { FIELDS(mapMarkerBoundaryDistanceFromEdge, picture); }

void MinimapCameraScript::OnCreated() { camera = object->GetComponent<Camera>(); }

void MinimapCameraScript::OnLateFrame()
{
    if (!PlayerScript::HasInstance())
        return;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    const vec3 ahead = eyes.GetForward();
    const float yaw = glm::degrees(std::atan2(ahead.x, ahead.z));
    secondsToNext -= Time::Delta();
    if (secondsToNext <= 0)
        Follow(eyes.GetPosition(), yaw);
    picture->SetAngles({0, 0, yaw - shownYaw});  // between two images only that turns, which is cheap
}

void MinimapCameraScript::Follow(vec3 player, float yaw)
{
    constexpr float pause = 1 / 15.0f, aboveEyes = 0.8f;
    secondsToNext = pause;
    shownYaw = yaw;
    object->SetPosition(player + vec3(0, aboveEyes, 0));
    object->SetAngles({90, yaw, 0});
    camera->wantsImage = true;
    if (MapStuffSceneInstance::HasInstance())
        KeepInSight(*MapStuffSceneInstance::Instance()->mapMarker);
}

void MinimapCameraScript::KeepInSight(const MapMarkerScript& mark) const
{
    if (!mark.object->IsActive() || mark.isMapScrenOpen)
        return;
    const float reach = camera->orthographicSize - mapMarkerBoundaryDistanceFromEdge;
    vec3 way = mark.object->GetPosition() - object->GetPosition();
    way.y = 0;
    const float beyond = std::max(glm::length(way) / reach, 1.0f);
    mark.markerSprite->SetPosition(mark.object->GetPosition() + way * (1 / beyond - 1));
}
