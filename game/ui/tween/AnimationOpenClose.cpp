#include "game/ui/tween/AnimationOpenClose.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Element.h"

DESCRIBE(AnimationOpenClose)
{
    FIELDS(TargetObject, AnimOpen, AnimClose);
    OPERATION(ButtonAnimationOpen);
    OPERATION(ButtonAnimationClose);
}

void AnimationOpenClose::AnimationOpen(const Callback<>& before, const Callback<>& start, const Callback<>& done)
{
    Play(AnimOpen, /*isLeaving*/ false, before, start, done);
}

void AnimationOpenClose::AnimationClose(const Callback<>& before, const Callback<>& start, const Callback<>& done)
{
    Play(AnimClose, /*isLeaving*/ true, before, start, done);
}

void AnimationOpenClose::Play(const TweenAnimationData& animation, bool isLeaving, const Callback<>& before,
                              const Callback<>& start, const Callback<>& done)
{
    SceneObject* const target = GetTargetObject();
    if (auto* element = target->GetComponent<Element>())
        element->isLeaving = isLeaving;
    IsAnimating = true;
    Tweens::CancelAll(*target);
    const auto finish = [this, done]
    {
        IsAnimating = false;
        done();
    };
    TweenAnimationPlayer::Play(target, animation, before, start, {this, finish});
}

void AnimationOpenClose::ButtonAnimationOpen()
{
    object->SetActive(true);
    AnimationOpen();
}

void AnimationOpenClose::ButtonAnimationClose()
{
    AnimationClose({}, {}, {this, [this] { object->SetActive(false); }});
}
