#pragma once
#include "game/quests/QuestID.h"
#include "game/quests/steps/BaseQuestExecution.h"

/// What happens around one quest. One without an entry is only a talk.
struct QuestExecutions
{
    QuestID questID;  // none: its persistent steps say how everything is before the first quest

    bool beginsByItself = false;  // when the one before is over; else somebody gives it
    bool endsByItself = false;    // when it is complete; else the player comes back to them

    // Once, for what she should see.
    QuestSteps startQuest;   // after its first talk
    QuestSteps finishQuest;  // after its last one

    // Also whenever she comes back.
    QuestSteps onGoingExecution;                // while it goes on
    QuestSteps persistentAfterFinishExecution;  // from its end on
    QuestSteps initializeQuest;                 // only then, if it is the one that comes next or goes on
    QuestSteps onDayStartExecution, onNightStartExecution;

    void Describe(Description& description);
};
