/*
 * Plays the quests through to the end by alternating two phases. As long as FindNext names a quest
 * that can begin, the test travels to its scene and PlayQuest carries it to completion; when there
 * is none, LetCanteenGrow raises rating, respect and stands so that more may open. The member
 * scene remembers where she is, which lets QuitInTheMiddle return to the same place after a
 * restart.
 */
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/PopularityRankManager.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "tests/play/StoryPlayer.h"

#include <algorithm>

namespace
{
/// The whole game in one evening: she goes where somebody wants something, and lets the canteen grow when nobody does.
class WholeStory : public StoryPlayer
{
protected:
    void GoTo(const std::string& newScene)
    {
        scene = newScene;
        LoadScene(scene);
        Settle();
    }

    static bool IsAllOver()
    {
        return std::ranges::all_of(QuestManager::Instance()->GetAllQuestDatas(), &QuestData::isClaimed);
    }

    /// Here, if somebody here wants something.
    static const QuestData* FindNext()
    {
        const QuestManager& quests = *QuestManager::Instance();
        const QuestData* next = nullptr;
        // Asking with the chain's first ID yields the quest the chain has reached, and comparing
        // addresses drops its other steps. The first match is kept until a later one lies in the
        // current scene: in the Canteen, a Village quest found first gives way to a Canteen quest.
        for (const QuestData& quest : quests.GetAllQuestDatas())
            if (quests.GetQuestDataOngoingProgress(QuestID(quest.quest->QuestID).GetChain() + "-1") == &quest
                && quest.quest->CanBegin() && (!next || quest.quest->sceneLocation.name == World::GetSceneName()))
                next = &quest;
        return next;
    }

    void PlayQuest(const std::string& questID)
    {
        const std::string storyID = QuestID(questID).GetChain();
        // One action a round: win a fight, talk, or fill up the progress. A plain quest takes
        // three (talk, progress, talk), and the limit of six ends a stuck one, which the caller
        // then reports. Manager and story are fetched anew each round, because quitting reloads
        // the scene.
        for (int step = 0; step < 6 && !IsOver(questID); ++step)
        {
            const QuestManager& quests = *QuestManager::Instance();
            const BaseStorySceneInstance& story = *StoryReferenceManager::Instance()->GetStoryInstance(storyID);
            if (IsInFight())
                WinFight();
            else if (!quests.IsQuestStarted(questID) || quests.IsQuestComplete(questID) || story.BeginsAnew(questID))
                Talk(*story.object);
            else
            {
                if (questID != "Story0-2")  // for which the first customer comes again
                    QuitInTheMiddle(storyID, questID);
                QuestManager::Instance()->AddQuestProgress(questID, 99);
                Settle();
            }
        }
    }

    void QuitInTheMiddle(const std::string& storyID, const std::string& questID)
    {
        // The view has to be taken before the restart, as the story object is looked up again
        // afterwards for the comparison.
        const View before = Look(*StoryReferenceManager::Instance()->GetStoryInstance(storyID)->object);
        QuitAndStartAgain();
        GoTo(scene);
        ExpectSame(before, *StoryReferenceManager::Instance()->GetStoryInstance(storyID)->object, "during " + questID);
    }

    void LetCanteenGrow()
    {
        GoTo("Canteen");
        PopularityRankManager& popularity = *PopularityRankManager::Instance();
        popularity.AddRating(static_cast<float>(popularity.currRatingRequired), false, false);
        RespectManager::Instance()->SetRespect(RespectType::Teacher, 100);
        for (const auto& stand : StandManager::Instance()->standsList)
            if (!stand->IsUnlocked())
                stand->UnlockStand();
        Settle();
    }
};

TEST_F(WholeStory, LeadsFromTheFirstDayToTheLastParty)
{
    GoTo("Canteen");
    while (!IsAllOver())
    {
        while (const QuestData* const next = FindNext())
        {
            // A copy, since PlayQuest restarts the game while it still needs the ID.
            const std::string questID = next->quest->QuestID;
            // A quest without a scene name is played wherever she is.
            if (const std::string& place = next->quest->sceneLocation.name; !place.empty() && place != scene)
                GoTo(place);
            PlayQuest(questID);
            ASSERT_TRUE(IsOver(questID)) << questID;
        }
        // Without this stop the outer loop would go on for ever once growing opens no more quests.
        ASSERT_FALSE(PopularityRankManager::Instance()->IsCurrRatingMaxed()) << "there are quests that never begin";
        LetCanteenGrow();
    }
}
}  // namespace
