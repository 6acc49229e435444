/*
 * Turns the children of a queue by 180 degrees in a wave that starts with the last.
 */
#include "game/story/LongQueue.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

#include <ranges>

DESCRIBE(LongQueue) { OPERATION(TurnRound); }

void LongQueue::TurnRound()
{
    constexpr float secondsToNext = 0.04f;
    const glm::quat half = RotationOf({0, 180, 0});
    TweenCourse course{.seconds = 0.5f, .ease = EaseType::easeInOutSine};
    for (const auto& place : object->GetChildren() | std::views::reverse)
    {
        TurnTo(place.get(), place->GetRotation() * half, course);
        // Each starts 0.04 s after the one behind, so the first of three waits 0.08 s.
        course.delay += secondsToNext;
    }
}
