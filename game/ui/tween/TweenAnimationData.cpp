/*
 * Plays a described animation on a target. Play starts two things side by side: PlayTween, which
 * changes the value, and a tween without a value that makes the call at the end. PlayTween settles
 * the end value before the delay and begins to move after it. ReadCurrentValue and SetValue turn
 * each kind into a vec3 and back.
 */
#include "game/ui/tween/TweenAnimationData.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Element.h"

#include <functional>
#include <utility>

using glm::vec3;
using TweenAnimationPlayer::ReadCurrentValue, TweenAnimationPlayer::SetValue;

DESCRIBE(TweenAnimationData)
{
    FIELDS(AnimationTypeEnum, ValueFromUsedEnum, ValueFrom, ValueToUsedEnum, IsAddValueFrom, ValueTo,
           ChangeBackToOrigValue, StartDelay, Duration, IgnoreTimeScale, Easing);
}

vec3 TweenAnimationPlayer::ReadCurrentValue(const SceneObject& target, AnimationType type)
{
    const auto* element = target.GetComponent<Element>();
    switch (type)
    {
    case AnimationType::LocalMovement:
        return element ? vec3(element->GetAnchoredPosition(), 0) : target.GetLocalPosition();
    case AnimationType::LocalRotate: return target.GetAngles();
    case AnimationType::Scale: return target.GetLocalScale();
    // Opacity fills all three parts; SetValue takes it from x.
    case AnimationType::Alpha: return vec3(element ? element->opacity : 1);
    case AnimationType::None: break;
    }
    return vec3(1);
}

void TweenAnimationPlayer::SetValue(SceneObject& target, AnimationType type, vec3 value)
{
    auto* element = target.GetComponent<Element>();
    // Must use the same position that ReadCurrentValue reads, or a tween would jump when it
    // starts.
    if (type == AnimationType::LocalMovement)
        element ? element->SetAnchoredPosition(value) : target.SetLocalPosition(value);
    else if (type == AnimationType::LocalRotate)
        target.SetAngles(value);
    else if (type == AnimationType::Scale)
        target.SetLocalScale(value);
    else if (type == AnimationType::Alpha && element)
        element->opacity = value.x;
}

static void TweenTo(SceneObject& target, const TweenAnimationData& data, vec3 end)
{
    const AnimationType type = data.AnimationTypeEnum;
    const bool isTurn = type == AnimationType::LocalRotate;  // angles read back may be others that mean the same
    const TweenCourse course{.seconds = data.Duration, .ease = data.Easing, .isRealTime = data.IgnoreTimeScale};
    // 350 degrees may read back as -10, and a turn from there to 360 would go 370 degrees instead
    // of 10. So a turn starts from ValueFrom.
    const auto begin = [&target, type, isTurn, from = data.ValueFrom]
    { return isTurn ? from : ReadCurrentValue(target, type); };
    const auto set = [&target, type](vec3 value) { SetValue(target, type, value); };
    TweenValue<vec3>(&target, course, begin, end, set);
}

// Without a wait the call is made right here, before this returns; otherwise an empty tween
// carries it.
static void CallAfter(TweenOwner owner, float seconds, const TweenAnimationData& data, std::function<void()> call)
{
    if (seconds <= 0)
        return call();
    Tweens::Run(owner, {.seconds = seconds, .isRealTime = data.IgnoreTimeScale, .onDone = std::move(call)}, {});
}

static void PlayTween(SceneObject* target, const TweenAnimationData& data)
{
    const AnimationType type = data.AnimationTypeEnum;
    if (type == AnimationType::None)
        return;
    if (type == AnimationType::Alpha && !target->GetComponent<Element>())
        return LogWarning("No available alpha in {} to be change", target->name);

    // Read before ValueFrom is taken on below, for the end and the change back refer to this
    // value.
    const vec3 before = ReadCurrentValue(*target, type);
    // From 10 with a custom ValueTo of 5 the end is 5, or 15 with IsAddValueFrom.
    const vec3 end = (data.ValueToUsedEnum == AnimationValueSource::Custom ? data.ValueTo : before)
                     + (data.IsAddValueFrom ? before : vec3(0));
    if (data.ValueFromUsedEnum == AnimationValueSource::Custom)
        SetValue(*target, type, data.ValueFrom);

    // Keeps its own copy of the data and a Ref, which is checked because the target may be gone
    // after the delay.
    const auto begin = [target = Ref(target), data, before, end]
    {
        if (!target)
            return;
        TweenTo(*target, data, end);
        const auto changeBack = [target, data, before]
        {
            if (data.AnimationTypeEnum == AnimationType::Alpha)
                TweenTo(*target, data, before);  // at once it would flicker
            else
                SetValue(*target, data.AnimationTypeEnum, before);
        };
        // The extra 0.1 seconds let the tween reach its end first. This wait belongs to the
        // target, so cancelling its tweens drops the change back too.
        if (data.ChangeBackToOrigValue)
            CallAfter(target.Get(), data.Duration + 0.1f, data, changeBack);
    };
    CallAfter(nullptr, data.StartDelay, data, begin);  // even if the target's tweens are cancelled meanwhile
}

void TweenAnimationPlayer::Play(SceneObject* target, const TweenAnimationData& data, const Callback<>& onDone)
{
    PlayTween(target, data);
    if (!onDone)
        return;
    const TweenCourse course{
        .seconds = data.Duration, .isRealTime = data.IgnoreTimeScale, .onDone = [onDone] { onDone(); }};
    // Wait and tween both belong to the target, so cancelling during either drops the call. With
    // delay 0.2 and duration 0.5 it comes after 0.7 seconds, even for AnimationType::None, where
    // nothing moves.
    CallAfter(target, data.StartDelay, data, [target, course] { Tweens::Run(target, course, {}); });
}
