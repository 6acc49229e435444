#include "game/ui/popups/ScreenFade.h"

#include "engine/scene/Describe.h"
#include "engine/ui/Element.h"

#include <utility>

DESCRIBE(ScreenFade) { FIELDS(fadeInStartDelay, fadeInDur, fadeOutStartDelay, fadeOutDur); }

void ScreenFade::Begin(const Settings& fade, bool turnsBlack, bool turnsClear)
{
    const Callback<> tellEarlier = std::exchange(onReplaced, fade.onReplaced);
    staysBlack = !turnsClear;
    object->SetActive(true);
    hold.Set(true);
    if (turnsBlack)
        TurnBlack(fade);
    else
        TurnClear(fade);
    tellEarlier();
}

void ScreenFade::TurnBlack(const Settings& fade)
{
    const TweenCourse course{.seconds = fade.fadeInDur.value_or(fadeInDur),
                             .ease = EaseType::easeInSine,
                             .delay = fade.fadeInStartDelay.value_or(fadeInStartDelay)};
    const auto goOn = [this, fade]
    {
        if (staysBlack)
            onReplaced = {};
        else
            TurnClear(fade);
        fade.onFadeInDone();  // a fade that begins here takes the place of this one
    };
    Turn(1, course, goOn);
}

void ScreenFade::TurnClear(const Settings& fade)
{
    const TweenCourse course{.seconds = fade.fadeOutDur.value_or(fadeOutDur),
                             .ease = fade.fadeOutType,
                             .delay = fade.fadeOutStartDelay.value_or(fadeOutStartDelay)};
    const auto finish = [this, fade]
    {
        onReplaced = {};
        object->SetActive(false);
        hold.Set(false);
        fade.onFadeOutDone();
    };
    Turn(0, course, finish);
}

/// From what it is now, so that a fade that takes the place of another one goes on smoothly.
void ScreenFade::Turn(float opacity, TweenCourse course, std::function<void()> onDone)
{
    auto* const black = object->GetComponent<Element>();
    course.isRealTime = true;  // a window that pauses the game meanwhile must not stay in the dark
    course.onDone = [black, opacity, onDone]
    {
        black->opacity = opacity;  // exactly
        onDone();
    };
    Tweens::Cancel(tween);
    tween = TweenValue<float>(
        this, course, [black] { return black->opacity; }, opacity, [black](float now) { black->opacity = now; });
}
