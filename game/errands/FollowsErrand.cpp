/*
 * Registers Follow with MiniQuestManager at the start, and each call looks up the errand anew and
 * passes its share, or its absence, to the subclass.
 */
#include "game/errands/FollowsErrand.h"

#include "engine/scene/Describe.h"
#include "game/quests/errands/MiniQuestManager.h"

DESCRIBE(FollowsErrand) { FIELDS(errandID); }

void FollowsErrand::OnStarted() { MiniQuestManager::Instance()->Follow(this, &FollowsErrand::Follow); }

bool FollowsErrand::IsGoingOn() const
{
    const MiniQuestHolder errand = MiniQuestManager::Instance()->FindMiniQuest(errandID);
    // A completed errand no longer goes on, though Follow still shows its share.
    return errand && !errand.IsCompleted();
}

void FollowsErrand::Follow()
{
    if (const MiniQuestHolder errand = MiniQuestManager::Instance()->FindMiniQuest(errandID))
        ShowShareDone(errand.GetShareDone());
    else
        ShowNothing();
}
