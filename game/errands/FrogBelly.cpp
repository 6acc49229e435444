#include "game/errands/FrogBelly.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

#include <utility>

DESCRIBE(FrogBelly)
{
    FollowsErrand::Describe(description);
    FIELDS(breadthWhenFull, onFull);
}

void FrogBelly::ShowShareDone(float share)
{
    const float breadth = std::lerp(1.0f, breadthWhenFull, share);
    ScaleTo(object, {breadth, 1, breadth}, {.seconds = 0.4f, .ease = EaseType::easeOutBack});
    const bool wasFull = std::exchange(isFull, share >= 1);
    if (isFull && !wasFull)
        onFull.Raise();
}
