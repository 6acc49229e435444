/*
 * Keeps all tweens and delayed calls in one list that GoOn advances once per call. Advance adds
 * the frame's time, works out which repetition the tween is in and how far, and passes the eased
 * share to its step. Cancelling only sets `isOver`; GoOn alone takes entries out, after its walk,
 * so steps and callbacks may start or cancel tweens. MoveTo and its relatives are steps that set a
 * property of an object, and delayed calls are tweens without a step.
 */
#include "engine/tween/Tween.h"

#include "engine/time/Time.h"

#include <memory>
#include <utility>
#include <vector>

struct Tweens::Tween
{
    TweenId id;
    TweenOwner owner;
    TweenCourse course;
    std::function<void(float share)> step;
    // Advance passes over a tween in this frame, so even one of 0 seconds completes in a later
    // frame at the earliest.
    long startFrame = Time::Frame();
    float time = 0;  // since it began, after its delay
    bool isOver = false;
};

/// In the order of their starts. Pointers, because one tween may start others while it runs.
std::vector<std::shared_ptr<Tweens::Tween>> Tweens::running;

bool TweenOwner::IsGone() const
{
    // An owner that awaits destruction counts as gone already, though it still exists until the
    // frame ends.
    const auto isGone = [](const auto& owner) { return owner.WasDestroyed() || (owner && owner->AwaitsDestruction()); };
    return isGone(object) || isGone(component);
}

TweenId Tweens::Run(TweenOwner owner, const TweenCourse& course, std::function<void(float share)> step)
{
    static TweenId lastId = 0;
    running.push_back(std::make_shared<Tween>(++lastId, owner, course, std::move(step)));
    // The delay is negative time, so the course itself begins at 0.
    running.back()->time = -course.delay;
    return lastId;
}

void Tweens::Advance(Tween& tween)
{
    const TweenCourse& course = tween.course;
    // Ends without calling `onDone`, as cancelling does.
    if (tween.owner.IsGone())
        tween.isOver = true;
    if (tween.isOver || tween.startFrame == Time::Frame())
        return;
    tween.time += course.isRealTime ? Time::RealDelta() : Time::Delta();
    constexpr float rounding = 1e-4f;
    if (tween.time < -rounding)
        return;

    // Repetitions done so far, with a fraction. For 2 seconds a time and 3.5 seconds gone it is
    // 1.75: the second time, three quarters through, which ping-pong turns into place 0.25. With 0
    // seconds a limited course is done at once.
    const float times = course.seconds > 0 ? (tween.time + rounding) / course.seconds : course.times;
    const bool isDone = course.times > 0 && times >= course.times;
    // The last repetition ends at share 1 instead of starting another at 0. Ping-pong with 2 times
    // therefore ends at place 0, where it began.
    const int whole = isDone ? course.times - 1 : static_cast<int>(times);
    const float share = isDone ? 1 : std::max(times - whole, 0.0f);
    const bool isBackwards = course.isPingPong && whole % 2 == 1;
    const float place = isBackwards ? 1 - share : share;
    if (tween.step)
        tween.step(course.curve.keys.empty() ? Ease(course.ease, place) : course.curve.At(place));
    // `isOver` is read again because the step may have cancelled its own tween; then `onDone` is
    // not called. It is set before the call, so IsRunning is already false inside it.
    if (isDone && !std::exchange(tween.isOver, true) && course.onDone)
        course.onDone();
}

void Tweens::GoOn()
{
    // The count is taken beforehand, so tweens started on the way wait for the next call. The
    // shared pointer is copied because such a start can move the list's storage.
    for (std::size_t i = 0, count = running.size(); i < count; ++i)
    {
        const std::shared_ptr<Tween> tween = running[i];
        Advance(*tween);
    }
    std::erase_if(running, [](const auto& tween) { return tween->isOver; });
}

void Tweens::Cancel(TweenId id)
{
    for (const auto& tween : running)
        tween->isOver |= tween->id == id;
}

void Tweens::CancelAll(const SceneObject& object)
{
    // Catches tweens of components too, since TweenOwner also stores the component's object.
    for (const auto& tween : running)
        tween->isOver |= tween->owner.object.Get() == &object;
}

void Tweens::CancelAll()
{
    for (const auto& tween : running)
        tween->isOver = true;
}

bool Tweens::IsRunning(TweenId id)
{
    for (const auto& tween : running)
        if (tween->id == id)
            return !tween->isOver;
    return false;
}

/// Turns and positions are read and set through operations of the object.
template <class T, T (SceneObject::*get)() const, void (SceneObject::*set)(T)>
static TweenId Change(SceneObject* object, T end, const TweenCourse& course)
{
    // The object is held as a plain pointer; Advance checks the owner before each step, so a
    // destroyed object is not touched. `from` is filled by the first step, and hence after the
    // delay.
    const auto step = [object, end, from = std::optional<T>()](float share) mutable
    {
        if (!from)
            from = (object->*get)();
        if constexpr (std::is_same_v<T, glm::quat>)
            (object->*set)(glm::slerp(*from, end, share));
        else
            (object->*set)(*from + (end - *from) * share);
    };
    return Tweens::Run(object, course, step);
}

TweenId MoveTo(SceneObject* object, glm::vec3 position, const TweenCourse& course)
{
    return Change<glm::vec3, &SceneObject::GetPosition, &SceneObject::SetPosition>(object, position, course);
}

TweenId MoveLocallyTo(SceneObject* object, glm::vec3 position, const TweenCourse& course)
{
    return Change<glm::vec3, &SceneObject::GetLocalPosition, &SceneObject::SetLocalPosition>(object, position, course);
}

TweenId TurnTo(SceneObject* object, glm::quat rotation, const TweenCourse& course)
{
    return Change<glm::quat, &SceneObject::GetRotation, &SceneObject::SetRotation>(object, rotation, course);
}

TweenId TurnLocallyTo(SceneObject* object, glm::quat rotation, const TweenCourse& course)
{
    return Change<glm::quat, &SceneObject::GetLocalRotation, &SceneObject::SetLocalRotation>(object, rotation, course);
}

TweenId ScaleTo(SceneObject* object, glm::vec3 scale, const TweenCourse& course)
{
    return Change<glm::vec3, &SceneObject::GetLocalScale, &SceneObject::SetLocalScale>(object, scale, course);
}

TweenId CallLater(TweenOwner owner, float seconds, std::function<void()> call)
{
    // The wait is the tween's length, not its delay, and the empty step is skipped, so only
    // `onDone` happens.
    return Tweens::Run(owner, {.seconds = seconds, .onDone = std::move(call)}, {});
}

TweenId CallLaterInRealTime(TweenOwner owner, float seconds, std::function<void()> call)
{
    return Tweens::Run(owner, {.seconds = seconds, .isRealTime = true, .onDone = std::move(call)}, {});
}
