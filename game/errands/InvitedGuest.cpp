/*
 * Once the whole share is done, shows the child whose name equals the saved answer, and hides the
 * others.
 */
#include "game/errands/InvitedGuest.h"

#include "engine/scene/Describe.h"
#include "game/quests/errands/MiniQuestManager.h"

DESCRIBE(InvitedGuest) { FollowsErrand::Describe(description); }

void InvitedGuest::ShowShareDone(float share)
{
    const std::string& message = MiniQuestManager::Instance()->FindMiniQuest(errandID).saved->answer;
    for (const auto& guest : object->GetChildren())
        guest->SetActive(share == 1 && guest->name == message);
}
