/*
 * Compares in each frame how many of its children are gone with the last count; a change is
 * written to the save and becomes progress or events. A refresh, after initialisation and when the
 * quest starts or is claimed, shows or hides the whole and puts away what the save lists. It also
 * resets the count, so the next frame finds these things anew.
 */
#include "game/quests/QuestThings.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/SavedAsOne.h"

#include <algorithm>

DESCRIBE(QuestThings) { FIELDS(questID, onOneLeft, onAllGone); }

static std::vector<std::string>& SavedNames() { return OfflineDataManager::Instance()->uniqueQuestInteractableList; }

std::string QuestThings::GetSavedName(std::size_t index) const
{
    // The place among the children tells things of the same name apart. Renaming or reordering
    // them makes existing saves point to other things.
    return questID + '/' + object->name + '/' + std::to_string(index);
}

void QuestThings::OnStarted()
{
    // The list is taken once, so that a thing which later leaves this object keeps its index and
    // can still be counted.
    for (const auto& child : object->GetChildren())
        things.push_back(child.get());
    QuestManager::Instance()->OnQuestStart.Add(this, &QuestThings::FollowQuest);
    QuestManager::Instance()->OnQuestClaimed.Add(this, &QuestThings::FollowQuest);
    GameManager::WaitUntilInitialize(this, &QuestThings::Refresh);
}

void QuestThings::FollowQuest(const std::string& changed)
{
    if (changed == questID)
        Refresh();
}

void QuestThings::Refresh()
{
    const QuestManager& quests = *QuestManager::Instance();
    const bool isOver = quests.IsCompletedQuestClaimed(questID);
    object->SetActive(quests.IsQuestStarted(questID) && !isOver);
    goneThings = 0;  // to be counted anew
    // After the claim the names are of no more use and leave the save.
    for (std::size_t i = 0; i < things.size(); ++i)
        if (isOver)
            std::erase(SavedNames(), GetSavedName(i));
        else if (things[i] && std::ranges::count(SavedNames(), GetSavedName(i)) > 0)
            things[i]->SetActive(false);
}

bool QuestThings::IsGone(const Ref<SceneObject>& thing) const
{
    // Only the thing's own switch is asked, so hiding this whole object does not make its things
    // count as gone.
    return !thing || !thing->IsActiveSelf() || thing->GetParent() != object;
}

void QuestThings::OnFrame()
{
    const auto isGone = [this](const Ref<SceneObject>& thing) { return IsGone(thing); };
    if (const auto gone = static_cast<std::size_t>(std::ranges::count_if(things, isGone)); gone != goneThings)
    {
        goneThings = gone;
        CountWhatIsGone();
    }
}

void QuestThings::CountWhatIsGone()
{
    const SavedAsOne changes;  // she may have paid for it
    for (std::size_t i = 0; i < things.size(); ++i)
        if (IsGone(things[i]) && std::ranges::count(SavedNames(), GetSavedName(i)) == 0)
            SavedNames().push_back(GetSavedName(i));
    if (goneThings + 1 == things.size())
        onOneLeft.Raise();
    if (onAllGone.HasListeners())
        return goneThings == things.size() ? onAllGone.Raise() : void();
    const QuestData& quest = *QuestManager::Instance()->GetQuestData(questID);
    // The division rounds down: with 5 things and 2 steps, 2 gone give 0, 3 give 1 and 5 give 2.
    // Only what exceeds the present progress is added, so counting again after a return adds
    // nothing twice.
    const int reached = quest.quest->MaxProgress * static_cast<int>(goneThings) / static_cast<int>(things.size());
    if (reached > quest.CurrentProgress)
        QuestManager::Instance()->AddQuestProgress(questID, reached - quest.CurrentProgress);
}
