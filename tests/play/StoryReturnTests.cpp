#include "engine/scene/Describe.h"
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/npcs/NPCControllerScript.h"
#include "game/npcs/NPCDeliveryReceiver.h"
#include "game/npcs/NPCMiniQuest.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/NPCQuestScript.h"
#include "game/npcs/OnStage.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/CanBeMet.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/quests/dialogue/DialogueSceneInstance.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/story/ComesAlong.h"
#include "game/story/fights/StoryBoss.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/screens/ClaimRewardScript.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace
{
/// A new player, who does all that stories ask for as fast as it goes.
class StoryPlayer : public PlayedGame
{
protected:
    StoryPlayer() : PlayedGame(/*isNew*/ true) {}

    using View = std::map<std::string, std::string>;  // how each object is, by its path

    static void Describe(const SceneObject& object, const std::string& path, View& view)
    {
        std::string& state = view[path];
        state += object.IsActiveSelf() ? "is there" : "is not there";
        const bool hasPlace = object.GetComponent<NPCControllerScript>() && !object.GetComponent<ComesAlong>();
        if (object.IsActive() && hasPlace)
            state += fmt::format(" at {:.0f}, {:.0f}", object.GetPosition().x, object.GetPosition().z);
        const bool isAnimal = object.FindChild("Body/Head/Awake");  // it blinks
        for (const auto& child : object.GetChildren())
            if (object.IsActiveSelf() && !isAnimal)
                Describe(*child, path + '/' + child->name, view);
    }
    static View Look(const SceneObject& story)
    {
        View view;
        Describe(story, story.name, view);
        return view;
    }

    /// Until nobody speaks, walks or explains anything.
    void Settle()
    {
        const auto isBusy = []
        {
            for (const auto* person : World::FindAll<NPCControllerScript>())
                if (person->GetState() == NPCMoveState::Walk)
                    return true;
            return DialogueSceneInstance::Instance()->currDialogueRunning || !GameInputManager::IsPlaying()
                   || PopUpWindow::IsAnyLocking() || SceneLoadManager::IsInLoading();
        };
        Play(0.2f);
        constexpr int calmSteps = 15;  // somebody may only stop on the way
        for (int step = 0, calm = 0; step < 600 && calm < calmSteps; ++step)
        {
            calm = isBusy() ? 0 : calm + 1;
            PopUpWindow::CloseAll();
            if (GameInputManager::Instance()->IsInClaimRewardPanel)
                World::FindAll<ClaimRewardScript>().front()->Claim();
            DialogueSceneInstance::Instance()->NextDialogueOrChooseOption();
            DialogueSceneInstance::Instance()->ChooseDialogueOption(0);
            Play(0.2f);
        }
        Play(0.6f);
        if (World::GetSceneName() == scene)
            return;
        LoadScene(scene);  // the story has taken her elsewhere
        Settle();
    }

    static bool IsInFight() { return !World::FindAll<StoryBoss>().empty(); }

    void WinFight()
    {
        for (int step = 0; step < 600 && IsInFight(); ++step)
        {
            for (StoryBoss* boss : World::FindAll<StoryBoss>())
                boss->Punched(/*isOneHit*/ false);
            Play(0.2f);
        }
        Settle();
    }

    static void ExpectSame(const View& before, const SceneObject& story, const std::string& moment)
    {
        const View after = Look(story);
        for (const auto& [path, state] : before)
            EXPECT_EQ(after.contains(path) ? after.at(path) : "is not there", state) << path << ", " << moment;
    }

    /// To whoever has something for her.
    void Talk(const SceneObject& story)
    {
        for (auto* person : story.GetComponentsInChildren<NPCControllerScript>())
            if (person->IsInteractionShown())
            {
                person->questScript->InteractQuestNPC();
                break;
            }
        Settle();
    }

    std::string scene;
};

/// Compares all moments of a story with what the player finds when she comes back.
class StoryReturn : public StoryPlayer, public testing::WithParamInterface<std::string>
{
protected:
    StoryReturn()
    {
        Platform::getLanguages = [] { return std::vector<std::string>{"id"}; };
    }

    /// She has been away: the story begins anew, from what she has done.
    void ComeBack(const std::string& name)
    {
        World::Destroy(World::FindObject(name));
        PlayFrame();
        World::Instantiate(*World::GetTemplate("stories/" + name));
        Settle();
    }

    void ExpectSameAfterReturn(const std::string& name, const std::string& moment)
    {
        const View before = Look(*World::FindObject(name));
        ComeBack(name);
        ExpectSame(before, *World::FindObject(name), moment);
    }

    /// What has to be done before. Until then, nobody calls her.
    void OpenGates(const std::string& name, const QuestNPC& first)
    {
        for (const auto* mark : World::FindObject(name)->GetComponentsInChildren<NPCQuestCanvasScript>())
            EXPECT_TRUE(first.CanBegin() || !mark->object->FindChild("Available")->IsActive())
                << mark->object->GetParent()->name << " calls her too early";
        for (const QuestID& before : first.showOnQuestLogWhenTheseQuestsDone)
        {
            QuestManager::Instance()->ClaimCompletedQuest(before);
            QuestManager::Instance()->OnQuestOver.Raise(before);
        }
        Settle();
        if (first.showWhenStandUnlocked.empty())
            return;
        OfflineDataManager::Instance()->standsDataList.push_back({.standID = first.showWhenStandUnlocked});
        ComeBack(name);  // from the canteen
    }

    /// Some chains play in two scenes: what nobody has here is over when she comes back.
    void PlayStory(const std::string& name)
    {
        Settle();
        QuestManager& quests = *QuestManager::Instance();
        const std::string first = World::FindObject(name)->GetComponent<BaseStorySceneInstance>()->storyID + "-1";
        OpenGates(name, *quests.GetQuestNPC(first));
        while (const QuestData* const quest = quests.GetQuestDataOngoingProgress(first))
        {
            const std::string questID = quest->quest->QuestID;
            PlayQuest(name, *quest);
            if (quest->isClaimed)
                played.insert(questID);
            else
            {
                missed.insert(questID);
                quests.ClaimCompletedQuest(questID);
                ComeBack(name);
            }
        }
        ExpectSameAfterReturn(name, "when it is over");
        for (auto* person : World::FindObject(name)->GetComponentsInChildren<NPCControllerScript>())
            EXPECT_FALSE(person->IsInteractionShown()) << person->object->name << " still has a marker";
    }

    /// Who has marked a quest of this place finds somebody or something of its story.
    void ExpectMark(const std::string& name, const QuestNPC& quest, const std::string& moment) const
    {
        if (!quest.isMarkable || quest.sceneLocation.name != scene)
            return;
        const SceneObject* const target =
            StoryReferenceManager::Instance()->GetMarkablePos(NameOfValue(quest.markableTargetIDEnum));
        EXPECT_TRUE(target && target->IsPartOf(*World::FindObject(name)))
            << "the map leads to " << (target ? target->name : "nobody") << ' ' << moment << ' ' << quest.QuestID;
    }

    /// Whoever gives errands has none while the story has them.
    static void ExpectAsked(const std::string& moment)
    {
        for (const auto* person : World::FindAll<QuestMarkableScript>(/*alsoInactive*/ true))
        {
            const SceneObject* const there = OnStage::Find(*person->object);
            const bool isInStory = there && there != person->object;
            const bool hasErrands =
                person->object->GetComponent<NPCMiniQuest>() || person->object->GetComponent<NPCDeliveryReceiver>();
            const SceneObject* const place = person->object->GetParent();
            if (!there || !hasErrands || (place && !place->IsActive()))
                continue;
            EXPECT_EQ(CanBeMet(NameOfValue(person->markableIDEnum)), !isInStory) << there->name << ' ' << moment;
        }
    }

    void PlayQuest(const std::string& name, const QuestData& quest)
    {
        const std::string questID = quest.quest->QuestID;
        if (!quest.IsStarted())
        {
            ExpectSameAfterReturn(name, "before " + questID);
            ExpectMark(name, *quest.quest, "before");
            ExpectAsked("before " + questID);
            Talk(*World::FindObject(name));
        }
        if (IsInFight())
        {
            ComeBack(name);
            EXPECT_FALSE(IsInFight()) << "before she is ready";
            Talk(*World::FindObject(name));
            WinFight();
        }
        if (quest.isClaimed || !quest.IsStarted())
            return;
        ExpectSameAfterReturn(name, "during " + questID);
        ExpectMark(name, *quest.quest, "during");
        ExpectAsked("during " + questID);
        QuestManager::Instance()->AddQuestProgress(questID, quest.quest->MaxProgress);
        Settle();
        if (quest.isClaimed)
            return;
        ExpectSameAfterReturn(name, "at the end of " + questID);
        Talk(*World::FindObject(name));
    }

    std::set<std::string> played, missed;
};

static std::string TextOf(const std::filesystem::path& file)
{
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

/// Where a story is played, and by which template.
struct Stage
{
    std::string story, scene, file;
};

static std::vector<Stage> FindStages()
{
    static const std::regex story(R"re("stories/(.*?)")re"), storyID(R"re("storyID": "(.*?)")re");
    std::vector<Stage> stages;
    for (const auto& scene : std::filesystem::directory_iterator("data/scenes"))
    {
        const std::string text = TextOf(scene.path());
        for (std::sregex_iterator named(text.begin(), text.end(), story), end; named != end; ++named)
        {
            const std::string file = (*named)[1], chain = TextOf("data/templates/stories/" + file + ".json");
            if (std::smatch found; std::regex_search(chain, found, storyID))
                stages.push_back({found[1], scene.path().stem().string(), file});
        }
    }
    return stages;
}

static std::set<std::string> FindStories()
{
    std::set<std::string> stories;
    for (const Stage& stage : FindStages())
        stories.insert(stage.story);
    return stories;
}

/// Some are played in two scenes, and found in both.
TEST_P(StoryReturn, FindsEverythingAsItWas)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    PlayFrame();
    save.brellineTotalRating = 1e6f;
    for (const Stage& stage : FindStages())
    {
        if (stage.story != GetParam())
            continue;
        SCOPED_TRACE(stage.scene);
        save.standsDataList.clear();  // what it has opened in the other scene
        scene = stage.scene;
        LoadScene(scene);
        PlayerData_Storage newPlayer;
        QuestManager::Instance()->LoadQuestData(newPlayer);
        PlayStory(stage.file);
    }
    for (const std::string& quest : missed)
        EXPECT_TRUE(played.contains(quest)) << "nobody has anything to say in " << quest;
}

static std::string NameOf(const testing::TestParamInfo<std::string>& story)
{
    std::string name = story.param;
    std::ranges::replace(name, '-', '_');
    return name;
}

INSTANTIATE_TEST_SUITE_P(, StoryReturn, testing::ValuesIn(FindStories()), NameOf);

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
        for (const QuestData& quest : quests.GetAllQuestDatas())
            if (quests.GetQuestDataOngoingProgress(QuestID(quest.quest->QuestID).GetChain() + "-1") == &quest
                && quest.quest->CanBegin() && (!next || quest.quest->sceneLocation.name == World::GetSceneName()))
                next = &quest;
        return next;
    }

    void PlayQuest(const std::string& questID)
    {
        const std::string storyID = QuestID(questID).GetChain();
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
            const std::string questID = next->quest->QuestID;
            if (const std::string& place = next->quest->sceneLocation.name; !place.empty() && place != scene)
                GoTo(place);
            PlayQuest(questID);
            ASSERT_TRUE(IsOver(questID)) << questID;
        }
        ASSERT_FALSE(PopularityRankManager::Instance()->IsCurrRatingMaxed()) << "there are quests that never begin";
        LetCanteenGrow();
    }
}
}  // namespace
