/*
 * Lets somebody who is not walking look for the nearest other who is not walking either, in each
 * frame. If there is one, the talking animation runs and the person turns to them.
 */
#include "game/npcs/Sociable.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/npcs/NpcMovement.h"

DESCRIBE(Sociable) {}

void Sociable::OnCreated()
{
    movement = object->GetComponent<NpcMovement>();
    animator = object->GetComponent<Animator>();
}

void Sociable::OnStarted()
{
    animator->Set("IdleAnimTypes", Chance::Whole(0, 2));
    animator->Set("talkingRandom", Chance::Whole(0, 4));
}

bool Sociable::IsWalking() const { return !movement->HasArrived(); }

Sociable* Sociable::FindCompany() const
{
    Sociable* nearest = nullptr;
    // Begins at the limit, so nobody at 1.4 metres or beyond counts. Each one found lowers it:
    // after one at 1.2, only somebody nearer than 1.2 replaces them.
    float distance = TalkingDistance;
    for (Sociable* other : GetRunning())
    {
        if (!other || other == this || other->IsWalking())
            continue;
        const float to = glm::distance(other->object->GetPosition(), object->GetPosition());
        if (to < distance)
        {
            nearest = other;
            distance = to;
        }
    }
    return nearest;
}

void Sociable::OnFrame()
{
    const Sociable* const company = IsWalking() ? nullptr : FindCompany();
    animator->Set("talking", company != nullptr);
    // Those who sit talk as well, but keep the direction in which they sit.
    if (company && !movement->IsSitting())
        movement->TurnTo(company->object->GetPosition() - object->GetPosition());
}
