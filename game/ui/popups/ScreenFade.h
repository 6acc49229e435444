#pragma once
#include "engine/base/Callback.h"
#include "engine/tween/Tween.h"
#include "game/core/PlayerHold.h"

#include <functional>
#include <optional>

/// Turns the whole screen black and clear again, in real time. The player waits until it is clear. The last one who
/// asks for a fade gets it.
class ScreenFade : public Component
{
public:
    struct Settings
    {
        Callback<> onFadeInDone;   // the screen is black
        Callback<> onFadeOutDone;  // it is clear again
        Callback<> onReplaced;     // somebody else fades: whatever has not been told above never will be

        std::optional<float> fadeInStartDelay, fadeInDur;  // seconds; the usual ones if not said
        std::optional<float> fadeOutStartDelay, fadeOutDur;
        EaseType fadeOutType = EaseType::easeOutSine;
    };

    void Describe(Description& description) override;

    void FadeTransition(const Settings& fade) { Begin(fade, /*turnsBlack*/ true, /*turnsClear*/ true); }
    void FadeInTransition(const Settings& fade) { Begin(fade, /*turnsBlack*/ true, /*turnsClear*/ false); }
    void FadeOutTransition(const Settings& fade) { Begin(fade, /*turnsBlack*/ false, /*turnsClear*/ true); }

    bool StaysBlack() const { return staysBlack; }  // until somebody fades out

private:
    void Begin(const Settings& fade, bool turnsBlack, bool turnsClear);
    void TurnBlack(const Settings& fade);
    void TurnClear(const Settings& fade);
    void Turn(float opacity, TweenCourse course, std::function<void()> onDone);

    float fadeInStartDelay = 0, fadeInDur = 0;
    float fadeOutStartDelay = 0, fadeOutDur = 0;  // what has changed in the dark settles before it gets clear

    bool staysBlack = false;
    PlayerHold hold;
    TweenId tween = 0;
    Callback<> onReplaced;  // of the fade that goes on
};
