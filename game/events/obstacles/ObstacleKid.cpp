/*
 * Gives a child its walk, its punches and its way out. Spawned must come first, as Leave needs the
 * spawn point and a catch needs the event. After Leave, OnFrame watches for the arrival and has
 * the event remove the child; what a catch leads to is left to OnCaught.
 */
#include "game/events/obstacles/ObstacleKid.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/events/obstacles/ObstacleEvent.h"
#include "game/save/SavedAsOne.h"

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
    // Back at its spawn point, it may still have to wait until MayVanish agrees.
    if (isLeaving && HasArrived() && EventBaseClass::MayVanish(*object, *spawnPoint))
        ownerEvent->DespawnNPC(*this);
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
    // With punchNeeded at 3 the third punch catches, and so does each later one, as the count is
    // not reset.
    if (isOneHit || ++hitCount >= punchNeeded)
    {
        const SavedAsOne changes;  // also what he gives back
        ownerEvent->CountCatch();
        OnCaught();
    }
    return true;
}
