/*
 * Moves a position, a scale or a colour between two ends, carried as a vec4 so that GetValue and
 * SetValue serve the three kinds. OnEnabled works out the far end, jumps to valueFrom and starts
 * the loop. The loop and AnimateToFinal share one tween id, so each replaces the other.
 */
#include "game/ui/tween/PingPongLoop.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/ui/tween/TweenAnimationData.h"

#include <algorithm>

using glm::vec4;

DESCRIBE(PingPongLoop)
{
    FIELDS(animationType, valueFromValueType, valueToValueType, isValueToAddition, finalValueUsedType, valueFrom,
           valueTo, valueFinal, duration, easingType, loopTimes, onAnimateToFinalComplete);
    OPERATION(StopLoop);
    OPERATION(AnimateToFinal);
}

// A picture comes before an area, and that before a text: with several of them, just the first
// found changes colour.
static Color* FindColor(const SceneObject& object)
{
    if (auto* image = object.GetComponent<Image>())
        return &image->color;
    if (auto* box = object.GetComponent<Box>())
        return &box->color;
    auto* const label = object.GetComponent<Label>();
    return label ? &label->color : nullptr;
}

static AnimationType KindOf(PingPongAnimationType type)
{
    return type == PingPongAnimationType::LocalScale ? AnimationType::Scale : AnimationType::LocalMovement;
}

vec4 PingPongLoop::GetValue() const
{
    if (animationType != PingPongAnimationType::Color)
        return vec4(TweenAnimationPlayer::ReadCurrentValue(*object, KindOf(animationType)), 0);
    const Color* const color = FindColor(*object);
    // Without anything that has a colour it is opaque white, and SetValue does nothing.
    return color ? vec4(color->r, color->g, color->b, color->a) : vec4(1);
}

void PingPongLoop::SetValue(const vec4& value)
{
    if (animationType != PingPongAnimationType::Color)
        TweenAnimationPlayer::SetValue(*object, KindOf(animationType), value);
    else if (Color* color = FindColor(*object))
        *color = {value.r, value.g, value.b, value.a};
}

void PingPongLoop::OnCreated()
{
    // Read once and not at each enabling: switching off stops the tween midway, and the loop would
    // then start from there.
    if (valueFromValueType == PingPongValueSource::Object)
        valueFrom = GetValue();
}

void PingPongLoop::OnEnabled()
{
    // Must be read before valueFrom is set below, which would overwrite it.
    vec4 end = valueToValueType == PingPongValueSource::Object ? GetValue() : valueTo;
    if (isValueToAddition)
        end = valueFrom + valueTo;
    SetValue(valueFrom);
    // Each way counts as one, so 3 rounds are 6 ways and end at valueFrom. -1 becomes 0, which
    // sets no end.
    const int times = std::max(loopTimes, 0) * 2;
    Go(valueFrom, end, {.seconds = duration, .ease = easingType, .times = times, .isPingPong = true});
}

void PingPongLoop::Go(const vec4& from, const vec4& to, const TweenCourse& course)
{
    Tweens::Cancel(tween);
    tween = Tweens::Run(this, course, [this, from, to](float share) { SetValue(mix(from, to, share)); });
}

void PingPongLoop::StopLoop()
{
    Tweens::Cancel(tween);
    // In the order of PingPongValueSlot, whose number picks the entry; the two must change
    // together.
    const vec4 values[] = {valueFrom, valueTo, valueFinal};
    SetValue(values[static_cast<int>(finalValueUsedType)]);
}

void PingPongLoop::AnimateToFinal()
{
    const auto tell = [this] { onAnimateToFinalComplete.Raise(); };
    Go(GetValue(), valueFinal, {.seconds = duration, .ease = easingType, .onDone = tell});
}
