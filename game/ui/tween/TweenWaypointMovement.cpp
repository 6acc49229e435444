/*
 * Enabling puts the object on the first waypoint and starts the round; from then on the end of
 * each move starts the next, until disabling cancels the tweens.
 */
#include "game/ui/tween/TweenWaypointMovement.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

void TweenWaypointMovement::Waypoint::Describe(Description& description)
{
    FIELDS(target, alsoRotateToTarget, duration, easing);
}
DESCRIBE(TweenWaypointMovement) { FIELDS(waypoints); }

void TweenWaypointMovement::OnEnabled()
{
    // Later code follows the targets without a check, so empty ones must go first.
    std::erase_if(waypoints, [](const Waypoint& waypoint) { return !waypoint.target; });
    if (waypoints.empty())
        return;
    currentIndex = 0;
    const SceneObject& first = *waypoints.front().target;
    object->SetPosition(first.GetPosition());
    object->SetRotation(first.GetRotation());
    MoveToNextWaypoint();
}

void TweenWaypointMovement::OnDisabled() { Tweens::CancelAll(*object); }

void TweenWaypointMovement::MoveToNextWaypoint()
{
    const Waypoint& current = waypoints[currentIndex];
    // With three waypoints the index goes 0, 1, 2, 0.
    currentIndex = (currentIndex + 1) % waypoints.size();
    const SceneObject& next = *waypoints[currentIndex].target;

    TweenCourse course{.seconds = current.duration, .ease = current.easing};
    if (current.alsoRotateToTarget)
        TurnTo(object, next.GetRotation(), course);
    // Set after the turn has been started, so that the move alone leads on; otherwise each stretch
    // would start the next one twice.
    course.onDone = [this] { MoveToNextWaypoint(); };
    MoveTo(object, next.GetPosition(), course);
}
