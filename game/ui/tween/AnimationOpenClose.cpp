/*
 * Both directions go through Play, which marks the element as leaving or not, drops the target's
 * running tweens and starts the new animation.
 */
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

void AnimationOpenClose::AnimationOpen(const Callback<>& onDone) { Play(AnimOpen, /*isLeaving*/ false, onDone); }

void AnimationOpenClose::AnimationClose(const Callback<>& onDone) { Play(AnimClose, /*isLeaving*/ true, onDone); }

void AnimationOpenClose::Play(const TweenAnimationData& animation, bool isLeaving, const Callback<>& onDone)
{
    SceneObject* const target = GetTargetObject();
    if (auto* element = target->GetComponent<Element>())
        element->isLeaving = isLeaving;
    IsAnimating = true;
    // Must come before the new animation starts, or it would cancel that too. The old finish call
    // goes as well, so a window reopened while it closes is not switched off afterwards.
    Tweens::CancelAll(*target);
    const auto finish = [this, onDone]
    {
        // Cleared before the caller is told, so that the call may start another animation.
        IsAnimating = false;
        onDone();
    };
    TweenAnimationPlayer::Play(target, animation, {this, finish});
}

void AnimationOpenClose::ButtonAnimationOpen()
{
    object->SetActive(true);
    AnimationOpen();
}

void AnimationOpenClose::ButtonAnimationClose()
{
    AnimationClose({this, [this] { object->SetActive(false); }});
}
