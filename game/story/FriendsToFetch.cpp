/*
 * Sends friends to their places and keeps the quest's progress in step with them. An inactive
 * prompt is the record that somebody has been called. Call sends one person and adds a step of
 * progress, while OnFrame sends more whenever progress is ahead of the prompts.
 */
#include "game/story/FriendsToFetch.h"

#include "engine/scene/Describe.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCQuestUtility.h"
#include "game/quests/QuestManager.h"

#include <algorithm>

DESCRIBE(FriendToFetch) { FIELDS(person, prompt, place); }
DESCRIBE(FriendsToFetch)
{
    FIELDS(questID, friends);
    OPERATION(Call);
}

static bool IsCalled(const FriendToFetch& who) { return !who.prompt->IsActiveSelf(); }

void FriendsToFetch::OnEnabled()
{
    for (const FriendToFetch& who : friends)
        if (!IsCalled(who))
            who.person->questUtility->SetQuestCanvas(true);
    // Catches up at once instead of a frame later.
    OnFrame();
}

void FriendsToFetch::OnFrame()
{
    const int progress = QuestManager::Instance()->GetQuestData(questID)->CurrentProgress;
    // Counted anew for each friend, because Send changes the result. With a progress of 2 and
    // nobody called, the first two go, and the third finds a count of 2 and stays.
    for (const FriendToFetch& who : friends)
        if (std::ranges::count_if(friends, IsCalled) < progress && !IsCalled(who))
            Send(who);
}

void FriendsToFetch::Call(Ref<SceneObject> person)
{
    for (const FriendToFetch& who : friends)
        if (who.person->object == person.Get())
            Send(who);
    QuestManager::Instance()->AddQuestProgress(questID, 1);
}

void FriendsToFetch::Send(const FriendToFetch& who)
{
    who.prompt->SetActive(false);
    who.person->WalkTo(who.place);
}
