/*
 * Turns the buttons of a test panel into calls on the game's managers. Opening the panel lists the
 * unclaimed quests on pooled buttons. Each button keeps its own choice, which OnFrame() and
 * ClearQuest() read back through GetSelectedQuestIDs(). Money, rating, hour and scene are passed
 * straight on to the manager concerned.
 */
#include "game/core/cheats/Cheats.h"

#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/cheats/CompleteQuestButton.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/quests/QuestManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/popups/PopUpWindow.h"

DESCRIBE(Cheats)
{
    FIELDS(CheatList, OpenButton, ClearQuestRoot, ClearQuestButton, QuestButtonTemplate, tutorialQuests);
    OPERATION(OpenCheatList);
    OPERATION(CloseCheatList);
    OPERATION(AddLP);
    OPERATION(AddCrystal);
    OPERATION(AddPopularity);
    OPERATION(SetHour);
    OPERATION(GoToScene);
    OPERATION(ClearAllTutorial);
    OPERATION(ClearQuest);
    OPERATION(AddAllAchievementProgress);
}

void Cheats::OnFrame()
{
    OpenButton->SetActive(GameManager::HasSceneLoaded() && !CheatList->object->IsActive());
    ClearQuestButton->isInteractive = !GetSelectedQuestIDs().empty();
}

void Cheats::OpenCheatList()
{
    ListQuests();
    CheatList->Open(/*lockInputAndPauseGame*/ true);
}

void Cheats::CloseCheatList() { CheatList->Close(); }

void Cheats::ListQuests()
{
    std::vector<const QuestNPC*> unclaimed;
    for (const QuestData& data : QuestManager::Instance()->GetAllQuestDatas())
        if (!data.isClaimed)
            unclaimed.push_back(data.quest);
    // The pool needs the count before it fills the buttons, so the quests are gathered first.
    // Show() also clears the choice, so a new list starts with none chosen.
    questButtons.Prewarm(static_cast<int>(unclaimed.size()), *QuestButtonTemplate, ClearQuestRoot.Get(),
                         [&](int index, CompleteQuestButton& button) { button.Show(*unclaimed[index]); });
}

std::vector<std::string> Cheats::GetSelectedQuestIDs() const
{
    std::vector<std::string> selected;
    // Stops at the active buttons, because spare ones in the pool may still hold a quest and a
    // choice from a longer list.
    for (int index = 0; index < questButtons.ActiveCount(); ++index)
        if (const CompleteQuestButton& button = *questButtons.GetActiveItem(index); button.isChosen)
            selected.push_back(button.QuestID);
    return selected;
}

static void EndQuest(const std::string& questID)
{
    // The claim comes first, so listeners of OnQuestOver run after that call has returned.
    QuestManager::Instance()->ClaimCompletedQuest(questID);
    QuestManager::Instance()->OnQuestOver.Raise(questID);
}

void Cheats::ClearQuest()
{
    // These IDs are copies, so the loop does not depend on the buttons while quests end.
    for (const std::string& questID : GetSelectedQuestIDs())
        EndQuest(questID);
    ListQuests();
}

void Cheats::ClearAllTutorial()
{
    for (const QuestNPC& quest : *tutorialQuests)
        EndQuest(quest.QuestID);
}

void Cheats::AddLP(float amount) { GameManager::Instance()->AddCurrency(CurrencyType::Lp, amount); }
void Cheats::AddCrystal(float amount) { GameManager::Instance()->AddCurrency(CurrencyType::Crystal, amount); }
void Cheats::AddPopularity(float rating)
{
    PopularityRankManager::Instance()->AddRating(rating, /*applyTrashFactor*/ false, /*applyEarningsFactors*/ false);
}
// Sets the clock directly. DayNightManager notices a changed phase when it next lets time pass,
// and wraps 24 or more there.
void Cheats::SetHour(float hour) { DayNightManager::Instance()->timeOfDay = hour; }

void Cheats::AddAllAchievementProgress()
{
    AchievementManager* const achievements = AchievementManager::Instance();
    for (const AchievementData& achievement : achievements->listAchievementData)
        achievements->AddAchievementProgress(achievement.achievementID, 10);
}

void Cheats::GoToScene(const SceneName& scene)
{
    // The panel was opened with input locked and the game paused, so it is closed before the
    // journey begins.
    CloseCheatList();
    SceneLoadManager::Instance()->LoadScene(scene, /*teleportOnArrival*/ true);
}
