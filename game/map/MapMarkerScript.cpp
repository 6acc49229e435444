/*
 * Puts the marker at a fixed point or keeps it above a moving target, and has the path agent lead
 * the player to it. StandAt and Follow both end in Show. While it marks a goal, each frame checks
 * whether she has come near enough, and then tells the map screen.
 */
#include "game/map/MapMarkerScript.h"

#include "engine/scene/Describe.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerPathAgentScript.h"
#include "game/map/MapScreenScript.h"

using glm::vec3;

DESCRIBE(MapMarkerScript) { FIELDS(markerSprite, pin, markerAgent); }

void MapMarkerScript::StandAt(vec3 point, bool isGoalThere)
{
    isGoal = isGoalThere;
    followed = nullptr;
    Show(point);
}

void MapMarkerScript::Follow(const SceneObject& target)
{
    isGoal = true;
    followed = &target;
    Show(target.GetPosition());
}

void MapMarkerScript::Show(vec3 point)
{
    constexpr float aboveHeads = 3.1f, inGate = 1.9f;
    // Before the agent starts, since that reads the marker's position at once.
    MoveTo(point);
    pin->SetLocalPosition({0, isGoal ? aboveHeads : inGate, 0});
    object->SetActive(true);
    markerAgent->StartShowingDirection(*object);
}

// Keeps the marker's own height: from y 0, the point (5, 12, 8) leads to (5, 0, 8).
void MapMarkerScript::MoveTo(vec3 point) { object->SetPosition({point.x, object->GetPosition().y, point.z}); }

void MapMarkerScript::Hide()
{
    followed = nullptr;
    object->SetActive(false);
    markerAgent->StopShowingDirection();
}

void MapMarkerScript::OnFrame()
{
    if (followed)
        MoveTo(followed->GetPosition());
    if (!isGoal || !PlayerScript::HasInstance())
        return;
    constexpr float near = 1.6f;  // metres
    // The agent renews its goal only when it sets out, which is too seldom for a moving target;
    // there the marker's own position counts, just updated above.
    const vec3 goal = followed ? object->GetPosition() : markerAgent->GetGoal();
    if (PlayerScript::Instance()->GetDistanceTo(goal) < near)
        MapScreenScript::Instance()->ReachMapMarker();
}

void MapMarkerScript::OpenMapScreen()
{
    isMapScrenOpen = true;
    markerSprite->SetLocalPosition({});
}

void MapMarkerScript::CloseMapScreen() { isMapScrenOpen = false; }
