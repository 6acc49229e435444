/*
 * Lets somebody say what he thinks of a cake, with a gesture if he has an animator. Whether water
 * is set decides the rest: with it he agrees and leaves, without it he refuses and stays.
 */
#include "game/story/CakeTaster.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Saying.h"

DESCRIBE(CakeTaster)
{
    FIELDS(says, water);
    OPERATION(Taste);
}

void CakeTaster::Taste()
{
    constexpr float seconds = 2.5f;
    Saying::Show(*object, "<text=" + says + ">", seconds);
    if (auto* const animator = object->GetComponent<Animator>())
        animator->SetTrigger(water ? "yes" : "no");
    if (water)
        RunToWater();
}

void CakeTaster::RunToWater()
{
    constexpr float untilItBurns = 1.8f, untilNobodyLooks = 3.6f;
    auto* const movement = object->GetComponent<NpcMovement>();
    CallLater(this, untilItBurns, [this, movement] { movement->WalkTo(water->GetPosition()); });
    // Both delays count from the tasting, so he walks for 1.8 seconds before he runs.
    CallLater(this, untilNobodyLooks, [this, movement] { movement->RunTo(water->GetPosition()); });
}
