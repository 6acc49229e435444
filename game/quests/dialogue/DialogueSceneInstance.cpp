/*
 * Shows the lines of a talk one after another in a window, types them letter by letter and takes
 * the player's answers. A line goes into a queue and becomes the current one when nothing else is
 * being said; ending it starts the next in the queue or fades the window out. A press first
 * completes the typing, then goes to the running quest script, which picks the next line and comes
 * back through the queue. Answers are made ready before their line begins and open once its typing
 * is over.
 */
#include "game/quests/dialogue/DialogueSceneInstance.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Chance.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/ui/Control.h"
#include "engine/ui/Focus.h"
#include "engine/ui/Screens.h"
#include "game/core/GameInputManager.h"
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <fmt/format.h>
#include <numeric>

DESCRIBE(DialogueSceneInstance)
{
    FIELDS(window, nextDialogueButton, continueInfo, skipInfo, characterNameText, dialogueText,
           dialogueOptionButtonsParent, dialogueOptionButtons, voice, durationFadeInOut, onDialogueQueueFullyDone);
    OPERATION(NextDialogueOrChooseOption);
    OPERATION(ChooseDialogueOption);
    OPERATION(SkipCutscene);
}

void DialogueSceneInstance::OnCreated()
{
    SceneInstance::OnCreated();
    parentCanvasGroup = object->GetComponent<Element>();
}

void DialogueSceneInstance::OnFrame()
{
    skipInfo->SetActive(currDialogueRunning && currDialogueRunning->IsSpeaking());
    RunThrough();
}

bool DialogueSceneInstance::HasPlayerTime()
{
    const bool isWaitingInTheDark = UIUtilityManager::Instance()->StaysBlack();
    return (GameInputManager::IsPlaying() || isWaitingInTheDark) && !PopUpWindow::IsAnyLocking()
           && !Instance()->currDialogueRunning;
}

/// Whoever holds the key, or a finger on the screen, is in a hurry.
void DialogueSceneInstance::RunThrough()
{
    // While nothing is held, the deadline moves along half a second ahead of the clock, so a tap
    // does not reach it. Held from second 10, the first step comes at about 10.5 and others follow
    // every 0.08 seconds or so. A line still being typed takes one step to complete and another to
    // leave.
    constexpr double atFirst = 0.5, betweenSteps = 0.08;  // seconds
    const bool isHeld = Input::IsPressed("Interact") || Screens::IsPressing(*nextDialogueButton);
    const bool isInHurry = isHeld && Focus::Get() == nextDialogueButton.Get();
    // True only in the frame of a step, where StartNextQueued reads it to leave out the blink
    // between lines.
    runsThrough = isInHurry && Time::RealNow() >= nextHurry;
    if (!isInHurry)
        nextHurry = Time::RealNow() + atFirst;
    else if (runsThrough)
    {
        nextHurry = Time::RealNow() + betweenSteps;
        NextDialogueOrChooseOption();
    }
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
    // Stops a fade-out that is still under way, whose onDone would otherwise switch off the window
    // under a line that has just begun.
    Tweens::Cancel(windowTweenId);
    windowTweenId = Fade(*window, opacity, durationFadeInOut, onDone);
}

void DialogueSceneInstance::FadeParent(bool isShown, float seconds)
{
    Tweens::Cancel(parentTweenId);
    parentTweenId = Fade(*parentCanvasGroup, isShown ? 1 : 0, seconds);
}

bool DialogueSceneInstance::AreOptionsOpen() const { return dialogueOptionButtonsParent->IsActiveSelf(); }

void DialogueSceneInstance::AddQueueDialogue(DialogueData& line, const Substitutes& substitutes)
{
    // Only the address is kept, so the line must stay where it is until it has ended. The
    // substitutes count only if it starts at once; a line that waits gets those given to
    // NextDialogue.
    dialogueQueue.push_back(&line);
    if (!currentDialogue)
        StartNextQueued(substitutes);
}

void DialogueSceneInstance::StartNextQueued(const Substitutes& substitutes)
{
    currentDialogue = dialogueQueue.front();
    dialogueQueue.pop_front();
    window->object->SetActive(true);
    if (!runsThrough)
        window->opacity = 0;  // so that one sees that it is another line
    ShowLine(substitutes);
    currentDialogue->onDialogueStart.Raise();
    FadeWindow(1, {});
}

/// Nobody has given herself a name yet.
static SubstituteText PlayerName()
{
    const std::string& name = OfflineDataManager::Instance()->name;
    const bool isNameless = name.empty() || name == "default-name";
    return {"{playerName}", isNameless ? LanguageLibraryManager::GetText("default-name") : name};
}

void DialogueSceneInstance::ShowLine(const Substitutes& substitutes)
{
    if (!currentDialogue->nameStringID.empty())
        characterNameText->SetStringIDText(currentDialogue->nameStringID);
    Substitutes all{PlayerName()};
    all.insert(all.end(), substitutes.begin(), substitutes.end());
    const std::string& id = currentDialogue->dialogueStringID;
    // An id without a text becomes an empty one, so TypeText is through after its first wait and
    // no voice is heard.
    const bool isSilent = !LanguageLibraryManager::HasText(id);
    dialogueText->SetStringIDText(isSilent ? "" : id, all);
    typingRoutine = StartRoutine(TypeText());
}

Routine DialogueSceneInstance::TypeText()
{
    // A text of 20 letters sounds a syllable at 0, 9 and 18 and is done at 20.
    constexpr float secondsForLetter = 0.01f;
    constexpr int lettersForSyllable = 9;
    for (dialogueText->visibleLetters = 0;; ++dialogueText->visibleLetters)
    {
        co_await RealSeconds(secondsForLetter);
        if (dialogueText->visibleLetters >= dialogueText->CountLetters())
            break;
        if (dialogueText->visibleLetters % lettersForSyllable == 0)
            Speak();
    }
    // Forgotten first, or FinishTyping would stop the very routine that is calling it.
    typingRoutine = nullptr;
    FinishTyping();
}

/// One syllable. Voices of a kind differ a little in their pitch.
void DialogueSceneInstance::Speak()
{
    if (currentDialogue->voice.empty())
        return;
    constexpr int syllables = 6, pitches = 7;
    // The sum of the name's characters picks one of seven steps, so a speaker keeps the same pitch
    // from line to line: a remainder of 3 gives 0.99.
    const std::string& name = currentDialogue->nameStringID;
    voice->pitch = 0.9f + 0.03f * static_cast<float>(std::accumulate(name.begin(), name.end(), 0) % pitches);
    voice->PlayOneShot(fmt::format("{} {}", currentDialogue->voice, Chance::Whole(1, syllables + 1)));
}

void DialogueSceneInstance::FinishTyping()
{
    if (typingRoutine)
        typingRoutine->Stop();
    typingRoutine = nullptr;
    dialogueText->visibleLetters = -1;
    if (optionsPending)
        ShowAnswers(true);
}

void DialogueSceneInstance::ShowAnswers(bool isShown)
{
    dialogueOptionButtonsParent->SetActive(isShown);
    nextDialogueButton->object->SetActive(!isShown);
}

void DialogueSceneInstance::NextDialogueOrChooseOption()
{
    if (typingRoutine)
        FinishTyping();
    else if (currDialogueRunning && !AreOptionsOpen())
        currDialogueRunning->SkipDialogue();
}

void DialogueSceneInstance::ChooseDialogueOption(int index)
{
    if (!AreOptionsOpen() || !currDialogueRunning)
        return;
    ShowAnswers(false);
    currDialogueRunning->ChooseDialogueOption(index);
}

void DialogueSceneInstance::SkipCutscene()
{
    if (currDialogueRunning)
        currDialogueRunning->SkipCutscene();
}

void DialogueSceneInstance::NextDialogue(const Substitutes& substitutes)
{
    if (!currentDialogue)
        return;
    // Not through FinishTyping, which would open pending answers: these may already belong to the
    // line that comes next.
    if (typingRoutine)
        typingRoutine->Stop();
    typingRoutine = nullptr;
    // Raised while the line is still the current one, so a line that a listener adds here joins
    // the queue and is found just below.
    currentDialogue->onDialogueEnd.Raise();
    if (!dialogueQueue.empty())
        return StartNextQueued(substitutes);

    // Emptied before the last event, so a line added by one of its listeners starts at once and
    // cancels the fade-out.
    currentDialogue = nullptr;
    HideDialogueOptions();
    FadeWindow(0, [this] { window->object->SetActive(false); });
    onDialogueQueueFullyDone.Raise();
}

void DialogueSceneInstance::EndAll()
{
    // Waiting lines are started and ended in turn, so each still raises both of its events.
    while (currentDialogue)
        NextDialogue();
    currDialogueRunning = nullptr;
}

void DialogueSceneInstance::ShowDialogueOptions(const std::vector<DialogueOption>& options)
{
    // Comes before the line is typed, hence the answers stay shut and are only marked as pending.
    // With four options and three buttons there is a warning, and the fourth is not shown.
    continueInfo->SetActive(false);
    ShowAnswers(false);
    optionsPending = true;
    if (options.size() > dialogueOptionButtons.size())
        LogWarning("MORE THAN {} DIALOGUE OPTIONS!", dialogueOptionButtons.size());
    for (std::size_t i = 0; i < dialogueOptionButtons.size(); ++i)
    {
        LanguageText& text = *dialogueOptionButtons[i];
        text.object->GetParent()->SetActive(i < options.size());
        if (i < options.size())
            text.SetStringIDText(options[i].textStringID, {PlayerName()});
    }
}

void DialogueSceneInstance::HideDialogueOptions()
{
    continueInfo->SetActive(true);
    ShowAnswers(false);
    optionsPending = false;
}
