/*
 * Walks a girl to her place, turns her toward the boy or away from him, plays her answer and takes
 * her off again. Spawned sets her course, and OnFrame does nothing until she has arrived. After
 * Leave the same OnFrame waits for her to be gone, then destroys her and tells the event that it
 * is cleared.
 */
#include "game/events/NembakCeweNPCScript.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "game/events/EventNembak.h"
#include "game/events/NembakCowoNPCScript.h"
#include "game/npcs/NpcMovement.h"

DESCRIBE(NembakCeweNPCScript) {}

void NembakCeweNPCScript::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
}

void NembakCeweNPCScript::Spawned(const NembakCowoNPCScript& boy, const SceneObject& from, const SceneObject& to)
{
    cowo = &boy;
    spawnPoint = &from;
    movement->WalkTo(to.GetPosition());
}

void NembakCeweNPCScript::OnFrame()
{
    if (!movement->HasArrived())
        return;
    if (isLeaving && movement->HasLeft())
    {
        World::Destroy(object);
        return object->GetComponentInParents<EventNembak>()->EventCleared();
    }
    if (!cowo)
        return;
    const glm::vec3 toHim = cowo->object->GetPosition() - object->GetPosition();
    movement->TurnTo(cowo->IsLookingAtHer() ? -toHim : toHim);
}

bool NembakCeweNPCScript::IsThere() const { return movement->HasArrived(); }

void NembakCeweNPCScript::Answer(bool isYes) { animator->Set(isYes ? "Diterima" : "Ditolak", 1); }
bool NembakCeweNPCScript::HasAnswered() const
{
    // Asks what the animator plays, not what Answer has set, so it turns true only when her
    // gesture has really begun.
    return animator->GetState() == "cheer" || animator->GetState() == "shake";
}

void NembakCeweNPCScript::JoinHim(const SceneObject& hisWay)
{
    isWithHim = true;
    // Leave walks to spawnPoint, so from now on she goes off by his way and not back to where she
    // came from.
    spawnPoint = &hisWay;
}

void NembakCeweNPCScript::Leave()
{
    isLeaving = true;
    animator->Set("looksRound", isWithHim ? 0 : 2);
    for (const char* answer : {"Diterima", "Ditolak"})
        animator->Set(answer, 0);
    movement->WalkTo(spawnPoint->GetPosition());
}
