#pragma once
#include "engine/scene/Scene.h"
#include "engine/tween/Ease.h"
#include "engine/tween/KeyCurve.h"

#include <functional>
#include <memory>
#include <optional>
#include <vector>

/// Names a tween or a delayed call. Never 0 or -1, and never given twice.
using TweenId = int;

/// Whom a tween belongs to: it ends silently when they are gone. Without an owner it always runs to its end.
class TweenOwner
{
public:
    TweenOwner(std::nullptr_t) {}
    TweenOwner(SceneObject* object) : object(object) {}
    TweenOwner(Component* component) : object(component->object), component(component) {}

private:
    friend class Tweens;
    bool IsGone() const;

    Ref<SceneObject> object;
    Ref<Component> component;
};

/// How a change goes on. It never completes within the call that starts it, not even with 0 seconds.
struct TweenCourse
{
    float seconds = 0;
    EaseType ease = EaseType::linear;
    KeyCurve curve = {};  // in place of the ease, if it has keys
    float delay = 0;
    bool isRealTime = false;  // goes on while the game stands still
    int times = 1;            // 0 = for ever
    bool isPingPong = false;  // every second time backwards
    std::function<void()> onDone = {};
};

/// All tweens and delayed calls. They run on inactive objects too.
class Tweens
{
public:
    /// Calls `step` with the eased share of the way, in each frame and at the end.
    static TweenId Run(TweenOwner owner, const TweenCourse& course, std::function<void(float share)> step);

    static bool IsRunning(TweenId id);
    static void Cancel(TweenId id);
    static void CancelAll(const SceneObject& object);  // with those of its components
    static void CancelAll();

    static void GoOn();  // for the loop

private:
    struct Tween;
    static void Advance(Tween& tween);

    static std::vector<std::shared_ptr<Tween>> running;
};

/// From one value to another; where it begins is read when the tween begins, after its delay.
template <class T>
TweenId TweenValue(TweenOwner owner, const TweenCourse& course, std::function<T()> begin, T end,
                   std::function<void(const T&)> set)
{
    const auto step = [begin, end, set, from = std::optional<T>()](float share) mutable
    {
        if (!from)
            from = begin();
        set(*from + (end - *from) * share);
    };
    return Tweens::Run(owner, course, step);
}

TweenId MoveTo(SceneObject* object, glm::vec3 position, const TweenCourse& course);
TweenId MoveLocallyTo(SceneObject* object, glm::vec3 position, const TweenCourse& course);
TweenId TurnTo(SceneObject* object, glm::quat rotation, const TweenCourse& course);  // the short way round
TweenId TurnLocallyTo(SceneObject* object, glm::quat rotation, const TweenCourse& course);
TweenId ScaleTo(SceneObject* object, glm::vec3 scale, const TweenCourse& course);

TweenId CallLater(TweenOwner owner, float seconds, std::function<void()> call);
TweenId CallLaterInRealTime(TweenOwner owner, float seconds, std::function<void()> call);
