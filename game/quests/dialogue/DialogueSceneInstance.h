#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Managers.h"
#include "engine/tween/Tween.h"
#include "game/ui/localisation/LanguageText.h"

#include <deque>

class AudioSource;
class Control;
class Element;
class QuestDialogScript;
class RunningRoutine;
struct DialogueData;
struct DialogueOption;

/// The box in which people speak to the player, letter by letter, and where she answers.
class DialogueSceneInstance : public SceneInstance<DialogueSceneInstance>
{
public:
    using Substitutes = std::vector<SubstituteText>;

    void Describe(Description& description) override;

    /// Nobody speaks to her, and no screen is open. In the dark, a talk is what she waits for.
    static bool HasPlayerTime();

    void AddQueueDialogue(DialogueData& line, const Substitutes& substitutes = {});
    void NextDialogue(const Substitutes& substitutes = {});                // ends the line
    void EndAll();                                                         // and those that wait
    void ShowDialogueOptions(const std::vector<DialogueOption>& options);  // when the next line is typed
    void HideDialogueOptions();
    bool AreOptionsOpen() const;
    void FadeParent(bool isShown, float seconds);  // all of it; lines go on unseen

    // For its buttons.
    void NextDialogueOrChooseOption();  // first the whole line is there, then the next one comes
    void ChooseDialogueOption(int index);
    void SkipCutscene();

    Ref<QuestDialogScript> currDialogueRunning;  // whose cutscene it shows
    Event<> onDialogueQueueFullyDone;            // nobody has anything more to say

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void RunThrough();
    void StartNextQueued(const Substitutes& substitutes);
    void ShowLine(const Substitutes& substitutes);
    Routine TypeText();
    void Speak();
    void FinishTyping();
    void ShowAnswers(bool isShown);
    void FadeWindow(float opacity, const std::function<void()>& onDone);

    Ref<Element> window;
    Ref<Control> nextDialogueButton;  // all over the screen
    Ref<SceneObject> continueInfo;    // how she goes on
    Ref<SceneObject> skipInfo;        // how she leaves it all out
    Ref<LanguageText> characterNameText, dialogueText;
    Ref<SceneObject> dialogueOptionButtonsParent;
    std::vector<Ref<LanguageText>> dialogueOptionButtons;
    Ref<AudioSource> voice;
    float durationFadeInOut = 0.2f;

    std::deque<DialogueData*> dialogueQueue;
    DialogueData* currentDialogue = nullptr;
    bool optionsPending = false;
    Ref<RunningRoutine> typingRoutine;
    double nextHurry = 0;      // in real time, while she holds the key
    bool runsThrough = false;  // right now
    Element* parentCanvasGroup = nullptr;
    TweenId windowTweenId = 0, parentTweenId = 0;
};
