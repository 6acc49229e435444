/*
 * Moves one child through a fight: WalkToFight sets the goal, OnFrame notices the arrival, Bow
 * starts the brawl and GoHome ends it. EventBocilBerantem waits on IsAtFight and HasBowed between
 * these steps.
 */
#include "game/events/obstacles/BocilBerantem.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/events/obstacles/EventBocilBerantem.h"

#include <utility>

DESCRIBE(BocilBerantem)
{
    ObstacleKid::Describe(description);
    FIELDS(walkSpeed, runSpeed, onFight);
}

// As data/animators/fighting-kid.json counts them.
static constexpr float Waits = 0, Walks = 1, Runs = 2, Fights = 3;

/// Each has three ways to wait, to walk and to run.
void BocilBerantem::Change(float state)
{
    animator->Set("State", state);
    for (const char* variant : {"Idle", "Walk", "Run"})
        animator->Set(variant, Chance::Whole(0, 3) / 2.0f);
}

void BocilBerantem::WalkToFight(const SceneObject& place)
{
    fightPlace = &place;
    Change(Walks);
    WalkTo(place, walkSpeed);
}

void BocilBerantem::OnFrame()
{
    ObstacleKid::OnFrame();
    if (!fightPlace || !HasArrived())
        return;
    isAtFight = true;
    Change(Waits);
    // Taking the place out of fightPlace makes the arrival count once, even if HasArrived stays
    // true in later frames.
    TurnTo(object, std::exchange(fightPlace, nullptr)->GetRotation(), {.seconds = 0.25f});
}

void BocilBerantem::Bow() { Change(Fights); }
bool BocilBerantem::HasBowed() const { return animator->GetState() == "brawl"; }

void BocilBerantem::GoHome(bool runs)
{
    // Otherwise a child called off on its way would reach home and pass for arrived at the fight.
    fightPlace = nullptr;
    Change(runs ? Runs : Walks);
    Leave(runs ? runSpeed : walkSpeed);
}

/// Whoever runs has learned his lesson.
bool BocilBerantem::Punched(bool isOneHit)
{
    const bool runs = animator->Get("State") == Runs;
    // A runner takes the blow without a sound, a count or a second catch.
    return runs || ObstacleKid::Punched(isOneHit);
}

void BocilBerantem::OnCaught() { object->GetComponentInParents<EventBocilBerantem>()->StopAction(*this); }
