#include "game/events/obstacles/ObstacleKid.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/events/obstacles/ObstacleEvent.h"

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
    if (isLeaving && HasLeft())
        ownerEvent->DespawnNPC(*this);
}

void ObstacleKid::WalkTo(const SceneObject& place, float speed)
{
    agent->speed = speed;
    agent->SetDestination(place.GetPosition());
}

bool ObstacleKid::HasArrived() const { return agent->HasArrived(); }

/// Who finds no way out waits until nobody looks.
bool ObstacleKid::HasLeft() const
{
    constexpr float near = 1.5f;
    const bool isOut = glm::distance(object->GetPosition(), spawnPoint->GetPosition()) < near;
    return HasArrived() && (isOut || !Camera::IsInView(object->GetPosition()));
}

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
