#include "game/quests/dialogue/DialogueSceneInstance.h"

#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/ui/Element.h"
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

DESCRIBE(DialogueSceneInstance)
{
    FIELDS(window, continueInfo, characterNameText, dialogueText, dialogueOptionButtonsParent, dialogueOptionButtons,
           durationFadeInOut, onDialogueQueueFullyDone);
    OPERATION(NextDialogueOrChooseOption);
    OPERATION(ChooseDialogueOption);
}

void DialogueSceneInstance::OnCreated()
{
    SceneInstance::OnCreated();
    parentCanvasGroup = object->GetComponent<Element>();
}

static TweenId Fade(Element& element, float opacity, float seconds, const std::function<void()>& onDone = {})
{
    const TweenCourse course{.seconds = seconds, .isRealTime = true, .onDone = onDone};
    return TweenValue<float>(
        &element, course, [&element] { return element.opacity; }, opacity,
        [&element](const float& now) { element.opacity = now; });
}

void DialogueSceneInstance::FadeWindow(float opacity, const std::function<void()>& onDone)
{
    Tweens::Cancel(windowTweenId);
    windowTweenId = Fade(*window, opacity, durationFadeInOut, onDone);
}

void DialogueSceneInstance::FadeParent(bool isShown, float seconds)
{
    Tweens::Cancel(parentTweenId);
    parentTweenId = Fade(*parentCanvasGroup, isShown ? 1 : 0, seconds);
}

bool DialogueSceneInstance::IsDialogueActive() const { return window->object->IsActiveSelf(); }
bool DialogueSceneInstance::AreOptionsOpen() const { return dialogueOptionButtonsParent->IsActiveSelf(); }

void DialogueSceneInstance::AddQueueDialogue(DialogueData& line, const Calls& calls, const Substitutes& substitutes)
{
    if (calls.onStart)
        line.onDialogueStart.Add(this, calls.onStart);
    if (calls.onEnd)
        line.onDialogueEnd.Add(this, calls.onEnd);
    dialogueQueue.push_back(&line);
    if (!currentDialogue)
        StartNextQueued(substitutes);
    if (calls.onQueueDone)
        onDialogueQueueFullyDone.Add(this, calls.onQueueDone);
}

void DialogueSceneInstance::StartNextQueued(const Substitutes& substitutes)
{
    currentDialogue = dialogueQueue.front();
    dialogueQueue.pop_front();
    window->object->SetActive(true);
    window->opacity = 0;
    ShowLine(substitutes);
    currentDialogue->onDialogueStart.Raise();
    FadeWindow(1, {});
}

void DialogueSceneInstance::ShowLine(const Substitutes& substitutes)
{
    if (!currentDialogue->nameStringID.empty())
        characterNameText->SetStringIDText(currentDialogue->nameStringID);
    Substitutes all{{"{{playerName}}", OfflineDataManager::Instance()->name}};
    all.insert(all.end(), substitutes.begin(), substitutes.end());
    const std::string& id = currentDialogue->dialogueStringID;
    const bool isSilent = !LanguageLibraryManager::HasText(id);
    dialogueText->SetStringIDText(isSilent ? "" : id, all);
    typingRoutine = StartRoutine(TypeText());
}

Routine DialogueSceneInstance::TypeText()
{
    constexpr float secondsForLetter = 0.01f;
    for (dialogueText->visibleLetters = 0;; ++dialogueText->visibleLetters)
    {
        co_await RealSeconds(secondsForLetter);
        if (dialogueText->visibleLetters >= dialogueText->CountLetters())
            break;
    }
    typingRoutine = nullptr;
    FinishTyping();
}

void DialogueSceneInstance::FinishTyping()
{
    if (typingRoutine)
        typingRoutine->Stop();
    typingRoutine = nullptr;
    dialogueText->visibleLetters = -1;
    if (optionsPending)
        dialogueOptionButtonsParent->SetActive(true);
}

void DialogueSceneInstance::NextDialogueOrChooseOption()
{
    if (typingRoutine)
        FinishTyping();
    else if (currDialogueRunning && currDialogueRunning->IsDialogueSkippable() && IsDialogueActive()
             && !AreOptionsOpen())
        currDialogueRunning->SkipDialogue();
}

void DialogueSceneInstance::ChooseDialogueOption(int index)
{
    if (!AreOptionsOpen() || !currDialogueRunning)
        return;
    dialogueOptionButtonsParent->SetActive(false);
    currDialogueRunning->ChooseDialogueOption(index);
}

void DialogueSceneInstance::NextDialogue(const Substitutes& substitutes)
{
    if (!currentDialogue)
        return;
    if (typingRoutine)
        typingRoutine->Stop();
    typingRoutine = nullptr;
    currentDialogue->onDialogueEnd.Raise();
    currentDialogue->onDialogueStart.RemoveAll();
    currentDialogue->onDialogueEnd.RemoveAll();
    if (!dialogueQueue.empty())
        return StartNextQueued(substitutes);

    onDialogueQueueFullyDone.Raise();
    onDialogueQueueFullyDone.RemoveAll();
    currentDialogue = nullptr;
    HideDialogueOptions();
    FadeWindow(0, [this] { window->object->SetActive(false); });
}

void DialogueSceneInstance::ShowDialogueOptions(const std::vector<DialogueOption>& options)
{
    continueInfo->SetActive(false);
    dialogueOptionButtonsParent->SetActive(false);
    optionsPending = true;
    if (options.size() > dialogueOptionButtons.size())
        LogWarning("MORE THAN {} DIALOGUE OPTIONS!", dialogueOptionButtons.size());
    for (std::size_t i = 0; i < dialogueOptionButtons.size(); ++i)
    {
        LanguageText& text = *dialogueOptionButtons[i];
        text.object->GetParent()->SetActive(i < options.size());
        if (i < options.size())
            text.SetStringIDText(options[i].textStringID, {{"{{playerName}}", OfflineDataManager::Instance()->name}});
    }
}

void DialogueSceneInstance::HideDialogueOptions()
{
    continueInfo->SetActive(true);
    dialogueOptionButtonsParent->SetActive(false);
    optionsPending = false;
}
