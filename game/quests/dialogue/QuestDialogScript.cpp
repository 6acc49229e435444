#include "game/quests/dialogue/QuestDialogScript.h"

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/npcs/TalkingNPCScript.h"
#include "game/player/body/Player.h"
#include "game/player/view/SmoothLook.h"
#include "game/quests/dialogue/CutsceneCamera.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "game/ui/popups/PopUpWindow.h"

#include <algorithm>
#include <utility>

static const std::string theEnd = "---";

DESCRIBE(QuestDialogScript) { FIELDS(cues, startingQuestMultiNPCCutscenes, finishQuestMultiNPCCutscenes, storyID); }

void QuestDialogScript::StartStartingCutscene(const std::string& questID, const Calls& calls)
{
    Start(questID, /*isStart*/ true, calls);
}

void QuestDialogScript::StartEndingCutscene(const std::string& questID, const Calls& calls)
{
    Start(questID, /*isStart*/ false, calls);
}

/// One that belongs to no quest is called by its own name.
static std::string TalkOf(const std::string& questID, bool isStart)
{
    const std::string ofQuest = questID + (isStart ? "-start" : "-finish");
    return LanguageLibraryManager::FindTalk(questID) ? questID : ofQuest;
}

void QuestDialogScript::Start(const std::string& questID, bool isStart, const Calls& calls)
{
    const auto& cutscenes = isStart ? startingQuestMultiNPCCutscenes : finishQuestMultiNPCCutscenes;
    const bool isThere = std::ranges::count(cutscenes, questID, &MultiNPCCutsceneStuff::questID) > 0;
    if (!isThere && !LanguageLibraryManager::FindTalk(TalkOf(questID, isStart)))
        return calls.onNotFound();
    calls.onBegin();
    StartRoutine(PlayWhenPossible(questID, isStart, calls));
}

/// Nobody else speaks, and no screen is open.
static bool HasPlayerTime()
{
    return GameInputManager::IsPlaying() && !PopUpWindow::IsAnyLocking()
           && !DialogueSceneInstance::Instance()->currDialogueRunning;
}

Routine QuestDialogScript::PlayWhenPossible(std::string questID, bool isStart, Calls calls)
{
    co_await Until([] { return HasPlayerTime(); });
    cutscene = FindCutscene(questID, isStart);
    isStartingCutscene = isStart;
    currCalls = calls;
    PlayCutscene();
}

MultiNPCCutsceneStuff* QuestDialogScript::FindCutscene(const std::string& questID, bool isStart)
{
    auto& cutscenes = isStart ? startingQuestMultiNPCCutscenes : finishQuestMultiNPCCutscenes;
    const auto found = std::ranges::find(cutscenes, questID, &MultiNPCCutsceneStuff::questID);
    if (found == cutscenes.end())
        return &(plainCutscene = MakePlainCutscene(questID, isStart));
    if (found->dialogues.empty())
        ReadTalk(TalkOf(questID, isStart), *found);
    found->ApplyCutsceneCameras();
    return &*found;
}

/// Whoever is there talks to the player where they stand.
MultiNPCCutsceneStuff QuestDialogScript::MakePlainCutscene(const std::string& questID, bool isStart)
{
    MultiNPCCutsceneStuff plain{.questID = questID, .beginCutsceneFadeToBlackDur = 0, .endCutsceneFadeToBlackDur = 0};
    ReadTalk(TalkOf(questID, isStart), plain);
    for (const MultiNPCCutsceneDialogue& line : plain.dialogues)
    {
        const auto& person = line.npcTalking;
        if (person && person->object->IsActive()
            && std::ranges::count(plain.NPCPositions, person, &MultiNPCCutscenePos::NPC) == 0)
            plain.NPCPositions.push_back({.NPC = person, .isQuestNPC = person->IsInteractionShown()});
    }
    return plain;
}

template <class Person> static Person* FindPerson(const SceneObject& story, const std::string& who)
{
    for (auto* person : story.GetComponentsInChildren<Person>(/*alsoInactive*/ true))
        if (person->object->name == who)
            return person;
    return nullptr;
}

void QuestDialogScript::ReadTalk(const std::string& name, MultiNPCCutsceneStuff& cutscene)
{
    const Talk* const talk = LanguageLibraryManager::FindTalk(name);
    if (!talk)
        return;
    const auto idOf = [](const TalkLine& line) { return line.textID.empty() ? line.name : line.textID; };
    const auto findNext = [&](const std::string& next) -> std::string
    {
        const auto found = std::ranges::find(*talk, next, &TalkLine::name);
        return next.empty() ? "" : found == talk->end() ? theEnd : idOf(*found);
    };
    for (const TalkLine& said : *talk)
    {
        MultiNPCCutsceneDialogue& line = cutscene.dialogues.emplace_back();
        if (const auto cue = cues.find(said.cue); cue != cues.end())
            DescribedCopy(&line, &cue->second, DescribeAs<MultiNPCCutsceneDialogue>).CopyReferences({});
        line.dialogueStringID = idOf(said);
        line.nameStringID = said.who.empty() ? "" : "name-" + said.who;
        line.mood = said.mood;
        line.duration = said.seconds;
        line.showDialogue = !said.textID.empty();
        line.nextDialogueID = findNext(said.next);
        for (const TalkAnswer& answer : said.answers)
            line.options.push_back({answer.textID, findNext(answer.next)});
        line.npcTalking = FindPerson<NPCControllerScript>(*object, said.who);
        line.talkingNPC = FindPerson<TalkingNPCScript>(*object, said.who);
    }
}

void QuestDialogScript::PlayCutscene()
{
    isRunning = true;
    DialogueSceneInstance::Instance()->currDialogueRunning = this;
    for (const MultiNPCCutscenePos& position : cutscene->NPCPositions)
        if (position.NPC->object->IsActive())  // others appear in the dark
            position.NPC->SetInteractionTriggerAndCanvas(false);
    Fade(cutscene->beginCutsceneFadeToBlackDur, cutscene->beginCutsceneFadeInDur, &QuestDialogScript::BeginCutscene);
}

/// Changes everything while the screen is black, or at once.
void QuestDialogScript::Fade(float toBlack, float toClear, void (QuestDialogScript::*change)())
{
    if (toBlack <= 0 || toClear <= 0)
        return (this->*change)();
    ChangeInTheDark({this, change}, toBlack, toClear);
}

static void PutPlayer(const Ref<SceneObject>& place)
{
    if (place)
        PlayerScript::Instance()->TeleportPlayer(place->GetPosition(), place->GetAngles(), /*applyRotation*/ true,
                                                 /*snapToGround*/ true);
}

static void PutPerson(NPCControllerScript& person, const Ref<SceneObject>& place)
{
    if (!place)
        return;
    person.ArriveNow();
    person.object->SetPosition(place->GetPosition());
    person.object->SetRotation(place->GetRotation());
}

void QuestDialogScript::BeginCutscene()
{
    while (DialogueSceneInstance::Instance()->HasLine())  // that somebody has left there
        DialogueSceneInstance::Instance()->NextDialogue();
    GameInputManager::Instance()->SetInDialogueCutscene(true);
    PlayerScript& player = *PlayerScript::Instance();
    player.playerInteractScript->ClearAllTriggerEvents();
    PutPlayer(cutscene->playerCutscenePos);
    player.SetDialogueCam(true);
    for (const MultiNPCCutscenePos& position : cutscene->NPCPositions)
    {
        position.NPC->object->SetActive(true);
        position.NPC->SetInteractionTriggerAndCanvas(false);
        PutPerson(*position.NPC, position.cutscenePos);
        if (!position.cutscenePos)
            position.NPC->LookAtPlayer(true);
    }
    currDialogueIndex = 0;
    if (cutscene->dialogues.empty())
        EndCutscene();
    else
        ShowCutsceneLine();
}

void QuestDialogScript::ShowCutsceneLine()
{
    DialogueSceneInstance& window = *DialogueSceneInstance::Instance();
    MultiNPCCutsceneDialogue& line = cutscene->dialogues[currDialogueIndex];
    if (line.options.empty())
        window.HideDialogueOptions();
    else
        window.ShowDialogueOptions(line.options);
    ShowSpeaker(line);
    ShowView(line);
    for (const RewardData& item : line.dialogueLineStartItemPopUp)
        item.NotifyRewardObtained();
    window.AddQueueDialogue(line, {}, currCalls.substitutions);
    isDialogueSkippable = line.showDialogue;
    window.FadeParent(line.showDialogue, line.showDialogue ? 0.1f : 0);

    constexpr float timeToWatch = 5;
    const float seconds = line.duration > 0 || line.showDialogue ? line.duration : timeToWatch;
    if (seconds > 0)
        lineTimer = CallLater(this, seconds, [this] { AdvanceCutscene(""); });
}

static void ShowMood(const Ref<SceneObject>& person, const std::string& mood)
{
    auto* const animator = person ? person->GetComponent<Animator>() : nullptr;
    if (!animator)
        return;
    animator->Set("isHappy", mood == "happy");
    animator->Set("isAngry", mood == "angry");
    animator->Set("nangis", mood == "sad");
}

void QuestDialogScript::ShowSpeaker(const MultiNPCCutsceneDialogue& line)
{
    const Ref<SceneObject> speaker = line.npcTalking   ? line.npcTalking->object
                                     : line.talkingNPC ? line.talkingNPC->object
                                                       : nullptr;
    if (!(speaker == currTalkingNPC))
    {
        SetTalking(false);
        currTalkingNPC = speaker;
        SetTalking(true);
    }
    ShowMood(speaker, line.mood);
}

void QuestDialogScript::SetTalking(bool isTalking)
{
    if (!currTalkingNPC)
        return;
    currTalkingNPC->GetComponent<TalkingAnimatable>()->SetTalkingAnim(isTalking);
    ShowMood(currTalkingNPC, "");
}

void QuestDialogScript::ShowView(const MultiNPCCutsceneDialogue& line)
{
    if (currStaticCam && !(currStaticCam == line.staticCam))
        currStaticCam->object->SetActive(false);
    if (line.staticCam && !(currStaticCam == line.staticCam))
    {
        CutsceneCamera::SetSwitch(*line.staticCam->object, line.prevCamToThisSwitchType);
        line.staticCam->object->SetActive(true);
    }
    currStaticCam = line.staticCam;
    const bool isOfSpeaker = !line.mainCamTarget && line.npcTalking;
    const auto& target = isOfSpeaker ? line.npcTalking->questUtility->cameraLookTarget : line.mainCamTarget;
    if (!line.staticCam && target)
        PlayerScript::Instance()->playerMovementScript->smoothLook->LookAt(
            target->GetPosition(), line.mainCamLookAtTweenDur, currDialogueIndex == 0 ? 0.25f : 0);
}

void QuestDialogScript::SkipDialogue()
{
    if (isDialogueSkippable)
        AdvanceCutscene("");
}

void QuestDialogScript::ChooseDialogueOption(int option)
{
    if (isDialogueSkippable)
        AdvanceCutscene(cutscene->dialogues[currDialogueIndex].options[option].nextDialogueID);
}

/// To that line, or as the last one says.
void QuestDialogScript::AdvanceCutscene(const std::string& chosen)
{
    Tweens::Cancel(lineTimer);
    const MultiNPCCutsceneDialogue& before = cutscene->dialogues[currDialogueIndex];
    for (const RewardData& item : before.dialogueLineEndsItemPopUp)
        item.NotifyRewardObtained();
    PlayerScript::Instance()->playerMovementScript->smoothLook->StopLookAtTween();

    const std::string& next = chosen.empty() ? before.nextDialogueID : chosen;
    currDialogueIndex = next.empty() ? currDialogueIndex + 1 : cutscene->FindLine(next);
    const bool goesOn = currDialogueIndex > 0 && currDialogueIndex < static_cast<int>(cutscene->dialogues.size());
    if (goesOn)
        ShowCutsceneLine();  // it waits until the one before has ended
    DialogueSceneInstance::Instance()->NextDialogue(currCalls.substitutions);
    if (!goesOn)
        EndCutscene();
}

void QuestDialogScript::EndCutscene()
{
    DialogueSceneInstance::Instance()->currDialogueRunning = nullptr;
    isDialogueSkippable = false;
    SetTalking(false);
    currTalkingNPC = nullptr;
    Fade(cutscene->endCutsceneFadeToBlackDur, cutscene->endCutsceneFadeInDur, &QuestDialogScript::RestoreAfterCutscene);
}

void QuestDialogScript::RestoreAfterCutscene()
{
    isRunning = false;
    if (currStaticCam)
        currStaticCam->object->SetActive(false);
    currStaticCam = nullptr;
    GameInputManager::Instance()->SetInDialogueCutscene(false);
    PutPlayer(cutscene->playerDonePos);
    PlayerScript::Instance()->SetDialogueCam(false);
    for (const MultiNPCCutscenePos& position : cutscene->NPCPositions)
    {
        PutPerson(*position.NPC, position.donePos);
        if (!position.cutscenePos)
            position.NPC->LookAtPlayer(false);
    }
    if (isStartingCutscene)
        ShowQuestNPCs();
    const Callback<> onEnd = currCalls.onEnd;  // which may start the next one
    onEnd();
}

void QuestDialogScript::ShowQuestNPCs()
{
    for (const MultiNPCCutscenePos& position : cutscene->NPCPositions)
        if (position.isQuestNPC)
            position.NPC->SetInteractionTriggerAndCanvas(true);
}

/// Its owner has gone in the middle of a talk, perhaps with the whole scene. The player does not stay behind in it.
void QuestDialogScript::OnDisabled()
{
    if (!std::exchange(isRunning, false) || !GameInputManager::HasInstance() || !DialogueSceneInstance::HasInstance())
        return;
    Tweens::Cancel(lineTimer);
    isDialogueSkippable = false;
    SetTalking(false);
    if (currStaticCam)
        currStaticCam->object->SetActive(false);
    while (DialogueSceneInstance::Instance()->HasLine())
        DialogueSceneInstance::Instance()->NextDialogue();
    DialogueSceneInstance::Instance()->currDialogueRunning = nullptr;
    GameInputManager::Instance()->SetInDialogueCutscene(false);
    PlayerScript::Instance()->SetDialogueCam(false);
}
