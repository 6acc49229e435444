/*
 * Holds what games against the clock share: the time display, animated words, a countdown, the
 * question before giving up, and loose things hidden during play. A derived game supplies
 * IsBeingPlayed and EndPlay and calls the rest from its own states. Giving up leads from the Menu
 * key or another caller through AbortGame to ConfirmAbortGame, which empties the clock and lets
 * the derived game end itself.
 */
#include "game/minigames/TimedGame.h"

#include "engine/audio/Audio.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Element.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/core/SwitchObjects.h"
#include "game/interaction/PickablesScript.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/popups/UIUtilityManager.h"

DESCRIBE(TimedGame)
{
    FIELDS(UICanvas, timeCounter, startGameInfo, startGameInfoGroup, infoStartScale, infoScaleDuration,
           infoFadeDuration, countSound, goSound, abortTitle, abortQuestion, achievements, playArea);
}

// A derived class that overrides this has to call it as well, or the Menu key no longer leads to
// the question.
void TimedGame::OnFrame()
{
    if (Input::WasPressedThisFrame("Menu") && !GameInputManager::Instance()->IsEscapeDisabled)
        AbortGame();
}

void TimedGame::AbortGame()
{
    if (!IsBeingPlayed() || PopUpWindow::IsAnyLocking())
        return;
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = abortTitle,
                                                        .titleColor = Color{1, 0, 0, 1},
                                                        .contentStringID = abortQuestion,
                                                        .OnYesBtnClicked = {this, &TimedGame::ConfirmAbortGame},
                                                        .lockInputAndPauseGame = true});
}

void TimedGame::ConfirmAbortGame()
{
    SetTimeLeft(0);
    EndPlay();
}

void TimedGame::ShowDisplay(bool isShown)
{
    UICanvas->SetActive(isShown);
    // Invisible in both cases: on showing, the word stays hidden until ShowInfo fades it in.
    startGameInfoGroup->opacity = 0;
    hiddenButtons.Set(isShown);
}

void TimedGame::PutThingsAside()
{
    for (const Collider* part : Physics::FindInTrigger(*playArea, Layers({Layer::Pickable})))
        if (const auto* const thing = part->object->GetComponentInParents<PickablesScript>())
            if (thing->object->IsActive())
            {
                // Only active things are switched off and listed. One with several colliders
                // therefore goes in once, and one that was hidden before is not brought back
                // later.
                thing->object->SetActive(false);
                thingsAside.push_back(thing->object);
            }
}

void TimedGame::BringThingsBack()
{
    SwitchObjects(thingsAside, true);
    thingsAside.clear();
}

void TimedGame::SetTimeLeft(float seconds)
{
    timeLeft = seconds;
    timeCounter->SetText(CurrencyFormat::FormatTime(seconds));
}

void TimedGame::ShowWord(const std::string& textID, float seconds) { ShowInfo("<text=" + textID + ">", seconds); }

void TimedGame::ShowInfo(const std::string& text, float seconds)
{
    Element* const word = startGameInfoGroup.Get();
    startGameInfo->SetText(text);
    // The fade-out of the word before may still be waiting for its delay and would hide the new
    // one, too.
    Tweens::CancelAll(*word->object);
    word->object->SetLocalScale(glm::vec3(infoStartScale));
    word->opacity = 0;
    const auto fade = [word](float opacity, float duration, float delay)
    {
        TweenValue<float>(
            word, {.seconds = duration, .ease = EaseType::easeInCubic, .delay = delay},
            [word] { return word->opacity; }, opacity, [word](float now) { word->opacity = now; });
    };
    ScaleTo(word->object, glm::vec3(1), {.seconds = infoScaleDuration, .ease = EaseType::easeInCubic});
    fade(1, infoFadeDuration, 0);
    // The delay counts from now, not from the end of the fade-in. With the default durations and
    // seconds = 1, the word starts to fade at 1.8 and is gone at 2.3.
    fade(0, infoFadeDuration, infoScaleDuration + seconds);
}

void TimedGame::PlayCountdown(const std::string& goTextID, const Callback<>& onGo)
{
    StartRoutine(CountDown(goTextID, onGo));
}

// Takes its parameters by value, since it goes on long after PlayCountdown and the references
// given to it have ended.
Routine TimedGame::CountDown(std::string goTextID, Callback<> onGo)
{
    for (const char* number : {"3", "2", "1"})
    {
        ShowInfo(number, 0);
        Audio::Play(countSound);
        // Just long enough for a number to shrink and fade: 1.3 seconds by default, so onGo comes
        // after 3 * 1.3 + 0.8 = 4.7 seconds.
        co_await Seconds(infoScaleDuration + infoFadeDuration);
    }
    ShowWord(goTextID, 0);
    Audio::Play(goSound);
    co_await Seconds(infoScaleDuration);
    onGo();
}
