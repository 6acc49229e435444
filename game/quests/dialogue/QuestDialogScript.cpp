/*
 * Plays talks and staged cutscenes for quests. A request waits until the player has time; then the
 * cutscene is taken as staged or made from the language library, and its people and cameras are
 * set up, in the dark if it fades. From there ShowCutsceneLine shows each line and AdvanceCutscene
 * leaves it, whether by a press, an answer, a skip or a timer, until no next line is found. The
 * end undoes the setup and calls onEnd; if the object is disabled during a talk, OnDisabled undoes
 * it without onEnd.
 */
#include "game/quests/dialogue/QuestDialogScript.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/core/GameInputManager.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/TalkingNPCScript.h"
#include "game/player/body/Player.h"
#include "game/player/view/SmoothLook.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/SpeakerView.h"
#include "game/quests/dialogue/StoryFade.h"
#include "game/ui/localisation/LanguageLibraryManager.h"

#include <algorithm>
#include <ranges>
#include <utility>

static const std::string theEnd = "---";

DESCRIBE(QuestDialogScript) { FIELDS(cues, startingQuestMultiNPCCutscenes, finishQuestMultiNPCCutscenes, storyID); }

void QuestDialogScript::PlayTalk(const std::string& name, const Calls& calls) { Start(name, nullptr, calls); }

static MultiNPCCutsceneStuff* FindCutscene(std::vector<MultiNPCCutsceneStuff>& cutscenes, const std::string& questID)
{
    // The result points into the vector and is kept for the whole talk, so the vector must not
    // grow or shrink meanwhile.
    const auto found = std::ranges::find(cutscenes, questID, &MultiNPCCutsceneStuff::questID);
    return found != cutscenes.end() ? &*found : nullptr;
}

void QuestDialogScript::StartStartingCutscene(const std::string& questID, const Calls& calls)
{
    Start(questID + "-start", FindCutscene(startingQuestMultiNPCCutscenes, questID), calls);
}

void QuestDialogScript::StartEndingCutscene(const std::string& questID, const Calls& calls)
{
    Start(questID + "-finish", FindCutscene(finishQuestMultiNPCCutscenes, questID), calls);
}

void QuestDialogScript::Start(const std::string& talk, MultiNPCCutsceneStuff* staged, const Calls& calls)
{
    // A staged cutscene needs no talk of that name. If it has no lines either, it is set up and
    // over at once, and onEnd is still called.
    if (!staged && !LanguageLibraryManager::FindTalk(talk))
        return calls.onNotFound();
    StartRoutine(PlayWhenPossible(talk, staged, calls));
}

// Takes its arguments by value, as it lives on after Start has returned and the caller's strings
// may be gone.
Routine QuestDialogScript::PlayWhenPossible(std::string talk, MultiNPCCutsceneStuff* staged, Calls calls)
{
    const auto mayBegin = [this]
    {
        const bool isStory = !storyID.empty();  // else it belongs to what she does
        return DialogueSceneInstance::HasPlayerTime() && !(isStory && GameInputManager::IsContending());
    };
    co_await Until(mayBegin);
    // Kept in a member, because the pointer is used long after this routine has ended.
    cutscene = staged ? staged : &(plainCutscene = MakePlainCutscene(talk));
    // Fills the staged cutscene itself, so a second showing finds the lines there and does not
    // read them again.
    if (staged && staged->dialogues.empty())
        ReadTalk(talk, *staged);
    cutscene->ApplyCutsceneCameras();
    currCalls = calls;
    PlayCutscene();
}

/// Whoever is there talks to the player where they stand.
MultiNPCCutsceneStuff QuestDialogScript::MakePlainCutscene(const std::string& talk)
{
    MultiNPCCutsceneStuff plain{.beginCutsceneFadeToBlackDur = 0, .endCutsceneFadeToBlackDur = 0};
    ReadTalk(talk, plain);
    for (const MultiNPCCutsceneDialogue& line : plain.dialogues)
    {
        // Each person goes in once, however many lines they have. Whether they can be spoken to is
        // noted now, since PlayCutscene turns that off and only those noted get it back.
        const auto& person = line.npcTalking;
        if (person && person->object->IsActive()
            && std::ranges::count(plain.NPCPositions, person, &MultiNPCCutscenePos::NPC) == 0)
            plain.NPCPositions.push_back({.NPC = person, .isQuestNPC = person->IsInteractionShown()});
    }
    return plain;
}

/// One of the story, or else a passer-by who joins in.
template <class Person> static Person* FindPerson(const SceneObject& story, const std::string& who)
{
    for (auto* person : story.GetComponentsInChildren<Person>(/*alsoInactive*/ true))
        if (person->object->name == who)
            return person;
    for (auto* person : World::FindAll<Person>())
        if (person->object->name == who)
            return person;
    return nullptr;
}

void QuestDialogScript::ReadTalk(const std::string& name, MultiNPCCutsceneStuff& cutscene)
{
    const Talk* const talk = LanguageLibraryManager::FindTalk(name);
    if (!talk)
        return;
    // A silent line goes by its own name, so that others can still lead to it.
    const auto idOf = [](const TalkLine& line) { return line.textID.empty() ? line.name : line.textID; };
    // From names in the talk to ids of lines. No name stays empty, which means the next in the
    // list; a name that is not there ends the talk.
    const auto findNext = [&](const std::string& next) -> std::string
    {
        const auto found = std::ranges::find(*talk, next, &TalkLine::name);
        return next.empty() ? "" : found == talk->end() ? theEnd : idOf(*found);
    };
    for (const TalkLine& said : *talk)
    {
        MultiNPCCutsceneDialogue& line = cutscene.dialogues.emplace_back();
        // The cue comes first: the fields set below replace its own, the answers are added to its
        // own, and the rest, such as the camera, stays.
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
        line.voice = line.npcTalking ? line.npcTalking->voice : line.talkingNPC ? line.talkingNPC->voice : "";
    }
}

/// Those who take part. Somebody may have gone for good, even in the middle.
static auto PeopleOf(const MultiNPCCutsceneStuff& cutscene)
{
    // A view into the cutscene, not a copy: each person is tested only when the loop comes to
    // them.
    return cutscene.NPCPositions | std::views::filter([](const MultiNPCCutscenePos& person) { return !!person.NPC; });
}

void QuestDialogScript::PlayCutscene()
{
    // Claims the window before the fade, so HasPlayerTime holds back other talks while the screen
    // goes dark.
    isRunning = true;
    DialogueSceneInstance::Instance()->currDialogueRunning = this;
    for (const MultiNPCCutscenePos& person : PeopleOf(*cutscene))
        if (person.NPC->object->IsActive())  // others appear in the dark
            person.NPC->SetInteractionTriggerAndCanvas(false);
    Fade(cutscene->beginCutsceneFadeToBlackDur, cutscene->beginCutsceneFadeInDur, &QuestDialogScript::BeginCutscene);
}

/// Changes everything while the screen is black, or at once.
void QuestDialogScript::Fade(float toBlack, float toClear, void (QuestDialogScript::*change)())
{
    // Both times must be above zero: 0.5 and 1 fade, 0 and 1 do not.
    if (toBlack > 0 && toClear > 0)
        return ChangeInTheDark({this, change}, toBlack, toClear);
    (this->*change)();
    // A talk may begin on a screen that is kept black, and without a fade of its own it has to
    // lift that here.
    LeaveTheDark();
}

static void PutPlayer(const Ref<SceneObject>& place)
{
    if (place)
        PlayerScript::Instance()->TeleportPlayer(*place);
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
    GameInputManager::Instance()->SetInDialogueCutscene(true);
    PlayerScript& player = *PlayerScript::Instance();
    player.playerInteractScript->ClearAllTriggerEvents();
    PutPlayer(cutscene->playerCutscenePos);
    player.SetDialogueCam(true);
    SetTimeline(true);
    for (const MultiNPCCutscenePos& person : PeopleOf(*cutscene))
    {
        person.NPC->object->SetActive(true);
        // Again, for those who were inactive in PlayCutscene and were passed over there.
        person.NPC->SetInteractionTriggerAndCanvas(false);
        PutPerson(*person.NPC, person.cutscenePos);
        if (!person.cutscenePos)
            person.NPC->LookAtPlayer(true);
    }
    currDialogueIndex = 0;
    isSpeaking = !cutscene->dialogues.empty();
    if (isSpeaking)
        ShowCutsceneLine();
    else
        EndCutscene();
}

/// The place of a film, in which the player is not.
void QuestDialogScript::SetTimeline(bool isOn)
{
    if (!cutscene->timeline)
        return;
    // Each manager is asked for first, because GiveBack also comes here when the scene is being
    // taken down.
    if (StoryReferenceManager::HasInstance())
        StoryReferenceManager::Instance()->SetObjectDuringTimeline(!isOn);
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->SetObjectDuringTimeline(!isOn);
    if (GameInputManager::HasInstance())
        GameInputManager::Instance()->SetInTimelineCutscene(isOn);
    cutscene->timeline->SetActive(isOn);
}

void QuestDialogScript::ShowCutsceneLine()
{
    DialogueSceneInstance& window = *DialogueSceneInstance::Instance();
    MultiNPCCutsceneDialogue& line = cutscene->dialogues[currDialogueIndex];
    // Before the line is queued, for if nothing else is being said it starts typing at once, and
    // FinishTyping looks at whether answers are pending.
    if (line.options.empty())
        window.HideDialogueOptions();
    else
        window.ShowDialogueOptions(line.options);
    ShowSpeaker(line);
    ShowView(line);
    for (const RewardData& item : line.dialogueLineStartItemPopUp)
        item.NotifyRewardObtained();
    window.AddQueueDialogue(line, currCalls.substitutions);
    isDialogueSkippable = line.showDialogue;
    window.FadeParent(line.showDialogue, line.showDialogue ? 0.1f : 0);

    constexpr float timeToWatch = 5;
    // A duration of 3 goes on after 3 seconds, with or without text. At 0 a text waits for the
    // player, while a line to watch gets 5 seconds, since SkipDialogue does nothing there and no
    // press would move it on.
    const float seconds = line.duration > 0 || line.showDialogue ? line.duration : timeToWatch;
    if (seconds > 0)
        lineTimer = CallLater(this, seconds, [this] { AdvanceCutscene(""); });
}

static void Act(const SceneObject& person, const std::string& parameter, int value)
{
    if (auto* const animator = person.GetComponent<Animator>())
        animator->Set(parameter, static_cast<float>(value));
}

/// And the others listen.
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
    for (const MultiNPCCutscenePos& person : PeopleOf(*cutscene))
        Act(*person.NPC->object, "isListening", speaker && person.NPC->object != speaker.Get());
    // The place in the list is the value: none is 0, "sad" is 2. It is set after SetTalking, which
    // puts the mood back to 0.
    constexpr const char* moods[] = {"", "happy", "sad", "angry"};
    if (speaker)
        Act(*speaker, "mood", static_cast<int>(std::ranges::find(moods, line.mood) - moods));
}

void QuestDialogScript::SetTalking(bool isTalking)
{
    if (!currTalkingNPC)
        return;
    currTalkingNPC->GetComponent<TalkingAnimatable>()->SetTalkingAnim(isTalking);
    Act(*currTalkingNPC, "mood", 0);
}

void QuestDialogScript::ShowView(const MultiNPCCutsceneDialogue& line)
{
    if (line.viewStays)
        return;
    const auto before = std::exchange(currStaticCam, line.staticCam);
    // Shown before the old one is hidden, because a glide starts from the camera that is active at
    // that moment.
    if (currStaticCam && !(currStaticCam == before))
        currStaticCam->Show(line.prevCamToThisSwitchType);
    if (before && !(currStaticCam == before))
        before->Hide();

    // No glide out of a fixed camera's picture, and none while the first line begins behind the
    // black.
    const bool beginsInTheDark = currDialogueIndex == 0 && cutscene->beginCutsceneFadeToBlackDur > 0;
    if (!line.staticCam && !cutscene->timeline)
        LookAtSpeaker(line, /*isCut*/ before || beginsInTheDark);
}

/// Whatever they are doing with it at the moment.
static glm::vec3 FaceOf(const SceneObject& person)
{
    // A person whose tall is 1 has the face at 0.9; without a PersonView 0.5 is taken, which gives
    // 0.53.
    constexpr float neck = 0.74f, aboveNeck = 0.16f;
    const auto* const view = person.GetComponent<PersonView>();
    return person.ToWorld({0, neck * (view ? view->GetLook().tall : 0.5f) + aboveNeck, 0});
}

/// Or at what the line is about. She still does so when the talk is over.
void QuestDialogScript::LookAtSpeaker(const MultiNPCCutsceneDialogue& line, bool isCut)
{
    const bool isSomebodySeen = currTalkingNPC && currTalkingNPC->IsActive();
    if (!line.mainCamTarget && !isSomebodySeen)
        return;
    const PlayerScript& player = *PlayerScript::Instance();
    const glm::vec3 eyes = player.playerCamera->object->GetPosition();
    const glm::vec3 target = line.mainCamTarget ? line.mainCamTarget->GetPosition() : FaceOf(*currTalkingNPC);
    const ViewPoint view = line.mainCamTarget ? ViewPoint::Towards(eyes, target) : ViewOfSpeaker(target, eyes);
    constexpr float far = 4;  // metres that nobody wants to fly
    const bool isFar = glm::distance(view.eye, player.dialogueCamera->object->GetPosition()) > far;
    // Five metres away means a cut, three a glide of the line's own length, by default one second.
    const float seconds = isCut || isFar ? 0 : line.mainCamLookAtTweenDur;
    player.dialogueCamera->GlideTo(view, seconds);
    // Turns the player as well, in the same time, so that she already faces the target when the
    // dialogue camera is given up.
    player.playerMovementScript->smoothLook->LookAt(target, seconds, 0);
}

void QuestDialogScript::SkipDialogue()
{
    if (isDialogueSkippable)
        AdvanceCutscene("");
}

/// An answer that leads nowhere changes nothing: the talk goes on.
void QuestDialogScript::ChooseDialogueOption(int option)
{
    if (!isDialogueSkippable)
        return;
    const std::string& next = cutscene->dialogues[currDialogueIndex].options[option].nextDialogueID;
    AdvanceCutscene(next == theEnd || cutscene->FindLine(next) >= 0 ? next : "");
}

/// It ends as if she had gone through it and always given the first answer. One that goes round in circles ends, too.
/// An offer waits for her answer; if she skips that, she gives the last one, which is a no.
void QuestDialogScript::SkipCutscene()
{
    DialogueSceneInstance& window = *DialogueSceneInstance::Instance();
    // At most as many steps as there are lines: a circle of three in a talk of three is gone round
    // once and then ended below. isSpeaking is tested on each turn, since after the end the index
    // may be -1.
    for (std::size_t line = 0; isSpeaking && line < cutscene->dialogues.size(); ++line)
    {
        const auto& answers = cutscene->dialogues[currDialogueIndex].options;
        const bool isOffer = currCalls.isOffer && !answers.empty();
        // Completes the typing, which opens the answers; the next skip finds them open and gives
        // the last.
        if (isOffer && !window.AreOptionsOpen())
            return window.NextDialogueOrChooseOption();  // which shows the answers
        AdvanceCutscene(answers.empty() ? "" : (isOffer ? answers.back() : answers.front()).nextDialogueID);
    }
    if (isSpeaking)
        AdvanceCutscene(theEnd);
}

/// To that line, or as the last one says.
void QuestDialogScript::AdvanceCutscene(const std::string& chosen)
{
    // Otherwise the timer of a line left early would cut the next one short.
    Tweens::Cancel(lineTimer);
    const MultiNPCCutsceneDialogue& before = cutscene->dialogues[currDialogueIndex];
    for (const RewardData& item : before.dialogueLineEndsItemPopUp)
        item.NotifyRewardObtained();
    PlayerScript::Instance()->playerMovementScript->smoothLook->StopLookAtTween();

    const std::string& next = chosen.empty() ? before.nextDialogueID : chosen;
    // The end mark and unknown ids are not found and give -1; counting on from the last line gives
    // the size of the list. Both end the talk.
    currDialogueIndex = next.empty() ? currDialogueIndex + 1 : cutscene->FindLine(next);
    const bool goesOn = currDialogueIndex > 0 && currDialogueIndex < static_cast<int>(cutscene->dialogues.size());
    // Queued before the old line is ended; the other way round the window would find nothing
    // waiting, fade out and report that all is said.
    if (goesOn)
        ShowCutsceneLine();  // it waits until the one before has ended
    DialogueSceneInstance::Instance()->NextDialogue(currCalls.substitutions);
    if (!goesOn)
        EndCutscene();
}

void QuestDialogScript::EndCutscene()
{
    // Here isRunning stays true through the fade, so OnDisabled can still give everything back.
    DialogueSceneInstance::Instance()->currDialogueRunning = nullptr;
    isSpeaking = isDialogueSkippable = false;
    SetTalking(false);
    currTalkingNPC = nullptr;
    Fade(cutscene->endCutsceneFadeToBlackDur, cutscene->endCutsceneFadeInDur, &QuestDialogScript::RestoreAfterCutscene);
}

void QuestDialogScript::RestoreAfterCutscene()
{
    GiveBack();
    PutPlayer(cutscene->playerDonePos);
    for (const MultiNPCCutscenePos& person : PeopleOf(*cutscene))
    {
        Act(*person.NPC->object, "isListening", 0);
        PutPerson(*person.NPC, person.donePos);
        if (!person.cutscenePos)
            person.NPC->LookAtPlayer(false);
        if (person.isQuestNPC)
            person.NPC->SetInteractionTriggerAndCanvas(true);
    }
    // Copied, because a new talk may overwrite currCalls while this call is still running.
    const Callback<> onEnd = currCalls.onEnd;  // which may start the next one
    onEnd();
}

/// The player can see and act again. When a scene ends in the middle, some of this has gone before.
void QuestDialogScript::GiveBack()
{
    isRunning = false;
    if (currStaticCam)
        currStaticCam->Hide();
    currStaticCam = nullptr;
    SetTimeline(false);
    if (GameInputManager::HasInstance())
        GameInputManager::Instance()->SetInDialogueCutscene(false);
    if (PlayerScript::HasInstance())
        PlayerScript::Instance()->SetDialogueCam(false);
}

/// Its owner has gone in the middle of a talk, perhaps with the whole scene.
void QuestDialogScript::OnDisabled()
{
    // Before PlayCutscene and after GiveBack there is nothing to undo.
    if (!isRunning)
        return;
    Tweens::Cancel(lineTimer);
    isSpeaking = isDialogueSkippable = false;
    SetTalking(false);
    // Ends the current line and those that wait, and frees the window for other talks.
    if (DialogueSceneInstance::HasInstance())
        DialogueSceneInstance::Instance()->EndAll();
    GiveBack();
}
