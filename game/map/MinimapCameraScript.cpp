/*
 * Places its camera above the player's camera late in each frame, turned to the same heading, and
 * then draws the mark's sprite in to the edge of the small map. Only the sprite moves; the mark
 * itself stays at its goal.
 */
#include "game/map/MinimapCameraScript.h"

#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapStuffSceneInstance.h"

#include <algorithm>

using glm::vec3;

DESCRIBE(MinimapCameraScript) { FIELDS(mapMarkerBoundaryDistanceFromEdge); }

void MinimapCameraScript::OnLateFrame()
{
    if (!PlayerScript::HasInstance())
        return;
    constexpr float aboveAll = 40;
    const SceneObject& eyes = *PlayerScript::Instance()->playerCamera->object;
    object->SetPosition(eyes.GetPosition() + vec3(0, aboveAll, 0));
    object->SetAngles({90, GetHeading(eyes.GetForward()), 0});
    if (MapStuffSceneInstance::HasInstance())
        KeepInSight(*MapStuffSceneInstance::Instance()->mapMarker);
}

void MinimapCameraScript::KeepInSight(const MapMarkerScript& mark) const
{
    if (!mark.object->IsActive() || mark.isMapScrenOpen)
        return;
    const float reach = object->GetComponent<Camera>()->orthographicSize - mapMarkerBoundaryDistanceFromEdge;
    vec3 way = mark.object->GetPosition() - object->GetPosition();
    way.y = 0;
    // Never below 1, so a near mark keeps its sprite in place. At 20 metres with a reach of 10 it
    // is 2, and the sprite goes back by half the way.
    const float beyond = std::max(glm::length(way) / reach, 1.0f);
    mark.markerSprite->SetPosition(mark.object->GetPosition() + way * (1 / beyond - 1));
}
