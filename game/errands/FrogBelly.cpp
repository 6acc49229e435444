/*
 * Widens its object as the errand advances and lights it when all is done.
 */
#include "game/errands/FrogBelly.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(FrogBelly)
{
    FollowsErrand::Describe(description);
    FIELDS(breadthWhenFull, light);
}

void FrogBelly::ShowShareDone(float share)
{
    // With 1.3 as the full breadth, half the errand gives 1.15.
    const float breadth = std::lerp(1.0f, breadthWhenFull, share);
    ScaleTo(object, {breadth, 1, breadth}, {.seconds = 0.4f, .ease = EaseType::easeOutBack});
    light->SetActive(share >= 1);
}
