/*
 * Carries a kinematic body from waypoint to waypoint at a steady speed, starting on the first and
 * going round again after the last. The list needs at least one entry, for front() and for the
 * modulo.
 */
#include "game/minigames/course/MovingObstacle.h"

#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

#include <glm/glm.hpp>

DESCRIBE(MovingObstacle) { FIELDS(waypoint, movingObstacleObj, movingSpeed); }

void MovingObstacle::OnStarted()
{
    movingObstacleObj->SetKinematic(true);
    movingObstacleObj->object->SetPosition(waypoint.front()->GetPosition());
}

void MovingObstacle::OnPhysicsStep()
{
    const glm::vec3 place = movingObstacleObj->object->GetPosition();
    const glm::vec3 way = waypoint[targetIndex]->GetPosition() - place;
    const float distance = glm::length(way), step = movingSpeed * Time::PhysicsStep;
    if (distance > step)
        return movingObstacleObj->MoveTo(place + way * (step / distance));
    // The rest is no longer than a step, so it lands exactly on the waypoint. This also covers a
    // distance of 0, as in the first step, before anything is divided by it.
    movingObstacleObj->MoveTo(place + way);
    targetIndex = (targetIndex + 1) % waypoint.size();
}
