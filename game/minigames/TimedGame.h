#pragma once
#include "engine/audio/SoundName.h"
#include "engine/base/Callback.h"
#include "engine/scene/Scene.h"
#include "game/core/HiddenButtons.h"
#include "game/core/PlayerHold.h"
#include "game/ui/localisation/TextID.h"

class Collider;
class Element;
class LanguageText;

/// A game against the clock: its display, the words that begin and end it, and the question before somebody gives up.
class TimedGame : public Component
{
public:
    void Describe(Description& description) override;

    virtual bool IsBeingPlayed() const = 0;  // the time runs
    void AbortGame();                        // asks her first, and only while she plays

protected:
    /// "Menu" asks whether to give up. Whatever screen is open has taken that press already.
    void OnFrame() override;

    virtual void EndPlay() = 0;

    void ShowDisplay(bool isShown);  // in place of the buttons that open screens

    void SetTimeLeft(float seconds);
    float GetTimeLeft() const { return timeLeft; }

    void ShowWord(const std::string& textID, float seconds);                  // shrinks in, stays so long, and fades
    void PlayCountdown(const std::string& goTextID, const Callback<>& onGo);  // 3, 2, 1, go

    // What the player has left in the play area is not there while she plays.
    void PutThingsAside();
    void BringThingsBack();

    Ref<Collider> playArea;
    PlayerHold hold;                   // while she can only watch
    std::vector<TextID> achievements;  // to which a good game counts

private:
    void ConfirmAbortGame();  // as if the time were over

    void ShowInfo(const std::string& text, float seconds);
    Routine CountDown(std::string goTextID, Callback<> onGo);

    Ref<SceneObject> UICanvas;
    Ref<LanguageText> timeCounter, startGameInfo;
    Ref<Element> startGameInfoGroup;  // with all that lies around the word
    float infoStartScale = 2;
    float infoScaleDuration = 0.8f, infoFadeDuration = 0.5f;
    SoundName countSound{"click"}, goSound{"Whistle"};
    TextID abortTitle, abortQuestion;

    float timeLeft = 0;
    std::vector<Ref<SceneObject>> thingsAside;
    HiddenButtons hiddenButtons;
};
