#include "game/events/obstacles/ObstacleKid.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/events/obstacles/ObstacleEvent.h"

#include <glm/glm.hpp>

DESCRIBE(ObstacleKid) { FIELDS(punchNeeded, hitAudioID); }

void ObstacleKid::OnCreated()
{
    agent = object->GetComponent<NavAgent>();
    animator = object->GetComponent<Animator>();
}

void ObstacleKid::Spawned(ObstacleEvent& event, const SceneObject& from)
{
    ownerEvent = &event;
    spawnPoint = &from;
}

void ObstacleKid::OnFrame()
{
    if (isLeaving && HasArrived() && (IsHome() || !Camera::IsInView(object->GetPosition())))
        ownerEvent->DespawnNPC(*this);
}

/// Else something is in the way.
bool ObstacleKid::IsHome() const
{
    constexpr float near = 1.5f;
    return glm::distance(object->GetPosition(), spawnPoint->GetPosition()) < near;
}

void ObstacleKid::WalkTo(const SceneObject& place, float speed)
{
    agent->speed = speed;
    agent->SetDestination(place.GetPosition());
}

bool ObstacleKid::HasArrived() const { return agent->HasArrived(); }

void ObstacleKid::Leave(float speed)
{
    isLeaving = true;
    WalkTo(*spawnPoint, speed);
}

bool ObstacleKid::Punched(bool isOneHit)
{
    AudioManager::Instance()->PlaySFXAtPoint(hitAudioID, object->GetPosition());
    if (isOneHit || ++hitCount >= punchNeeded)
        GetCaught();
    return true;
}

void ObstacleKid::GetCaught()
{
    ownerEvent->CountCatch();
    OnCaught();
}
