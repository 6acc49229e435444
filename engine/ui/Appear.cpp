/*
 * Turns a tweened share between 0 and 1 into scale and opacity. OnEnabled runs it up; Close runs
 * it down and then switches an object off. Both keep the tween's id for cancelling.
 */
#include "engine/ui/Appear.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Element.h"

DESCRIBE(Appear)
{
    FIELDS(from, seconds, delay, closing);
    OPERATION(Close);
}

void Appear::Show(float share)
{
    constexpr float opaqueAt = 0.4f;  // soon, or it looks slow
    // With from = 0.92 a share of 0.5 gives a scale of 0.96.
    object->SetLocalScale(glm::vec3(from + (1 - from) * share));
    if (auto* element = object->GetComponent<Element>())
        element->opacity = glm::clamp(share / opaqueAt, 0.0f, 1.0f);
}

void Appear::OnEnabled()
{
    if (auto* element = object->GetComponent<Element>())
        element->isLeaving = false;
    Show(0);
    const TweenCourse course{.seconds = seconds, .ease = EaseType::easeOutBack, .delay = delay, .isRealTime = true};
    tween = Tweens::Run(this, course, [this](float share) { Show(share); });
}

void Appear::Close()
{
    auto* const element = object->GetComponent<Element>();
    // A second call finds the flag set and leaves the running tween alone.
    if (element && std::exchange(element->isLeaving, true))
        return;
    Tweens::Cancel(tween);
    TweenCourse course{.seconds = seconds * 2 / 3, .ease = EaseType::easeInSine, .isRealTime = true};
    course.onDone = [this] { (closing ? closing.Get() : object)->SetActive(false); };
    tween = Tweens::Run(this, course, [this](float share) { Show(1 - share); });
}
