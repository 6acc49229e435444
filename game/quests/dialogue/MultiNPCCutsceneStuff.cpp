/*
 * Names the fields by which cutscene data is described, and offers two helpers over the lines of a
 * cutscene: one puts a shared camera into all of them, the other finds a line by its id.
 */
#include "game/quests/dialogue/MultiNPCCutsceneStuff.h"

#include "engine/scene/Describe.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/TalkingNPCScript.h"

#include <algorithm>

DESCRIBE(DialogueOption) { FIELDS(textStringID, nextDialogueID); }
DESCRIBE(MultiNPCCutsceneDialogue)
{
    // The first five belong to DialogueData, which has no description of its own.
    FIELDS(dialogueStringID, nameStringID, voice, onDialogueStart, onDialogueEnd, npcTalking, talkingNPC, mood,
           mainCamTarget, mainCamLookAtTweenDur, staticCam, prevCamToThisSwitchType, viewStays, options, nextDialogueID,
           showDialogue, duration, dialogueLineStartItemPopUp, dialogueLineEndsItemPopUp);
}
DESCRIBE(MultiNPCCutscenePos) { FIELDS(NPC, cutscenePos, donePos, isQuestNPC); }
DESCRIBE(MultiNPCCutsceneStuff)
{
    FIELDS(questID, beginCutsceneFadeToBlackDur, beginCutsceneFadeInDur, endCutsceneFadeToBlackDur,
           endCutsceneFadeInDur, NPCPositions, playerCutscenePos, playerDonePos, allDialoguesCam,
           allDialoguesCamSwitchType, timeline, dialogues);
}

void MultiNPCCutsceneStuff::ApplyCutsceneCameras()
{
    if (!allDialoguesCam)
        return;
    // Overwrites what the lines had, so they must be there before this is called.
    for (MultiNPCCutsceneDialogue& line : dialogues)
    {
        line.staticCam = allDialoguesCam;
        line.prevCamToThisSwitchType = allDialoguesCamSwitchType;
    }
}

int MultiNPCCutsceneStuff::FindLine(const std::string& dialogueStringID) const
{
    // Of several lines with the same id, the first is found.
    const auto line = std::ranges::find(dialogues, dialogueStringID, &MultiNPCCutsceneDialogue::dialogueStringID);
    return line != dialogues.end() ? static_cast<int>(line - dialogues.begin()) : -1;
}
