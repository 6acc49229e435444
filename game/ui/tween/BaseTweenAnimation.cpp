/*
 * Each animation ends its running tween, starts a new one and keeps the id, by which CancelTween
 * can stop it.
 */
#include "game/ui/tween/BaseTweenAnimation.h"

#include "engine/scene/Describe.h"
#include "game/core/RangeRandom.h"

DESCRIBE(BaseTweenAnimation)
{
    FIELDS(duration, easing);
    OPERATION(DoTweenAnimation);
    OPERATION(CancelTween);
}

DESCRIBE(RandomizeMoveTween)
{
    BaseTweenAnimation::Describe(description);
    FIELDS(randXMove, randYMove, randZMove);
}

DESCRIBE(ScaleTween)
{
    BaseTweenAnimation::Describe(description);
    FIELDS(finalScale, returnValueAfterAnimation);
}

void RandomizeMoveTween::DoTweenAnimation()
{
    using RangeRandom::RandomFloat;
    CancelTween();
    const glm::vec3 way{RandomFloat(randXMove), RandomFloat(randYMove), RandomFloat(randZMove)};
    // Counts from where the object is now, so repeated runs wander on.
    tween = MoveTo(object, object->GetLocalPosition() + way, GetCourse());
}

void ScaleTween::DoTweenAnimation()
{
    // Comes before the scale is saved: if it is to be given back, a run cut short must not leave
    // its half-way scale as the saved one.
    CancelTween();
    savedScale = object->GetLocalScale();
    TweenCourse course = GetCourse();
    course.onDone = [this] { CancelTween(); };
    tween = ScaleTo(object, finalScale, course);
}

void ScaleTween::CancelTween()
{
    if (returnValueAfterAnimation)
        object->SetLocalScale(savedScale);
    BaseTweenAnimation::CancelTween();
}
