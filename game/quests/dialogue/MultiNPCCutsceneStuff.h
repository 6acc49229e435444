#pragma once
#include "engine/scene/Event.h"
#include "game/core/items/RewardData.h"
#include "game/quests/QuestID.h"
#include "game/quests/dialogue/CutsceneCamera.h"
#include "game/ui/localisation/TextID.h"

class NPCControllerScript;
class SceneObject;
class TalkingNPCScript;

/// An answer of the player, and the line that it leads to.
struct DialogueOption
{
    std::string textStringID, nextDialogueID;

    void Describe(Description& description);
};

/// A line, as the dialogue window shows it.
struct DialogueData
{
    std::string dialogueStringID;  // of its text; one without a text is silent
    std::string nameStringID;      // of the speaker; none: as before
    std::string voice;             // "Child": see data/sound/effects/people.json
    Event<> onDialogueStart, onDialogueEnd;
};

/// A line of a cutscene, with all that belongs to it.
struct MultiNPCCutsceneDialogue : DialogueData
{
    Ref<NPCControllerScript> npcTalking;
    Ref<TalkingNPCScript> talkingNPC;  // or somebody who only speaks
    std::string mood;                  // "happy", "sad" or "angry"

    Ref<SceneObject> mainCamTarget;  // where the player looks; else at the speaker
    float mainCamLookAtTweenDur = 1;
    Ref<CutsceneCamera> staticCam;
    CutsceneCameraSwitch prevCamToThisSwitchType = CutsceneCameraSwitch::Cut;
    bool viewStays = false;  // as if nobody had spoken

    std::vector<DialogueOption> options;
    std::string nextDialogueID;  // none: the next one in the list; "---": that was all
    bool showDialogue = true;    // else one only watches
    float duration = 0;          // seconds, after which it goes on by itself; 0 = when the player wants

    std::vector<RewardData> dialogueLineStartItemPopUp, dialogueLineEndsItemPopUp;  // shown, not given

    void Describe(Description& description);
};

/// Where somebody is in a cutscene and afterwards. Without a place they stay where they are, and look at the player.
struct MultiNPCCutscenePos
{
    Ref<NPCControllerScript> NPC;
    Ref<SceneObject> cutscenePos, donePos;
    bool isQuestNPC = false;  // she can talk to them again when it is over

    void Describe(Description& description);
};

/// A talk that begins or ends a quest.
struct MultiNPCCutsceneStuff
{
    QuestID questID;
    float beginCutsceneFadeToBlackDur = 0.5f, beginCutsceneFadeInDur = 1;  // seconds; without both of them no fade
    float endCutsceneFadeToBlackDur = 0.5f, endCutsceneFadeInDur = 1;
    std::vector<MultiNPCCutscenePos> NPCPositions;
    Ref<SceneObject> playerCutscenePos, playerDonePos;
    Ref<CutsceneCamera> allDialoguesCam;  // in place of those of the lines
    CutsceneCameraSwitch allDialoguesCamSwitchType = CutsceneCameraSwitch::Cut;
    Ref<SceneObject> timeline;  // of a film: there only meanwhile, with a camera, people and things of its own
    std::vector<MultiNPCCutsceneDialogue> dialogues;  // none: what data/LanguageLibrary has for the quest

    void Describe(Description& description);
    void ApplyCutsceneCameras();
    int FindLine(const std::string& dialogueStringID) const;  // -1: there is none
};
