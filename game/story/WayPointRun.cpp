/*
 * Drives an agent round a ring of way points and lets punches shake loot out of it. Stop ends the
 * running for good, whether data calls it or the last piece of loot has fallen.
 */
#include "game/story/WayPointRun.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"

DESCRIBE(WayPointRun)
{
    FIELDS(wayPoint, loot, onRound);
    OPERATION(Stop);
}

void WayPointRun::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    // Different priorities let several runners give way to each other instead of all insisting
    // alike.
    agent->avoidancePriority = Chance::Whole(0, 99);
    animator = object->GetComponentInChildren<Animator>(/*alsoInactive*/ true);
}

void WayPointRun::OnEnabled()
{
    agent->SetEnabled(true);
    animator->Set("MoveState", 1);
}

void WayPointRun::OnFrame()
{
    constexpr float near = 1.2f;
    if (isStopped)
        return;
    const glm::vec3 goal = wayPoint[currentWayPointIndex]->GetPosition();
    agent->SetDestination(goal);
    if (glm::distance(goal, object->GetPosition()) > near)
        return;
    currentWayPointIndex = (currentWayPointIndex + 1) % wayPoint.size();
    // Index 1 means that point 0 has just been reached, the first time included.
    if (currentWayPointIndex == 1)
        onRound.Raise();
}

void WayPointRun::Stop()
{
    isStopped = true;
    agent->SetEnabled(false);
    animator->Set("MoveState", 0);
}

bool WayPointRun::Punched(bool /*isOneHit*/)
{
    // True from the start if there is no loot, so such a runner cannot be stopped by punches.
    if (punched == loot.size())
        return true;
    AudioManager::Instance()->PlaySFX("ThiefDipukul");
    loot[punched++]->SetActive(true);
    if (punched == loot.size())
    {
        Stop();
        animator->SetTrigger("pant");
    }
    return true;
}
