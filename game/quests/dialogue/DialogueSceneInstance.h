#pragma once
#include "engine/base/Callback.h"
#include "engine/scene/Managers.h"
#include "engine/tween/Tween.h"
#include "game/ui/localisation/LanguageText.h"

#include <deque>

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
    struct Calls
    {
        Callback<> onStart, onEnd;  // of the line
        Callback<> onQueueDone;     // nobody has anything more to say
    };

    void Describe(Description& description) override;

    void AddQueueDialogue(DialogueData& line, const Calls& calls = {}, const Substitutes& substitutes = {});
    void NextDialogue(const Substitutes& substitutes = {});                // ends the line
    void ShowDialogueOptions(const std::vector<DialogueOption>& options);  // when the next line is typed
    void HideDialogueOptions();
    void FadeParent(bool isShown, float seconds);  // all of it; lines go on unseen
    bool IsDialogueActive() const;
    bool HasLine() const { return currentDialogue; }

    // For its buttons.
    void NextDialogueOrChooseOption();  // first the whole line is there, then the next one comes
    void ChooseDialogueOption(int index);

    Ref<QuestDialogScript> currDialogueRunning;  // whose cutscene it shows

protected:
    void OnCreated() override;

private:
    void StartNextQueued(const Substitutes& substitutes);
    void ShowLine(const Substitutes& substitutes);
    Routine TypeText();
    void FinishTyping();
    void FadeWindow(float opacity, const std::function<void()>& onDone);
    bool AreOptionsOpen() const;

    Ref<Element> window;
    Ref<SceneObject> continueInfo;  // how she goes on
    Ref<LanguageText> characterNameText, dialogueText;
    Ref<SceneObject> dialogueOptionButtonsParent;
    std::vector<Ref<LanguageText>> dialogueOptionButtons;
    float durationFadeInOut = 0.2f;
    Event<> onDialogueQueueFullyDone;

    std::deque<DialogueData*> dialogueQueue;
    DialogueData* currentDialogue = nullptr;
    bool optionsPending = false;
    Ref<RunningRoutine> typingRoutine;
    Element* parentCanvasGroup = nullptr;
    TweenId windowTweenId = 0, parentTweenId = 0;
};
