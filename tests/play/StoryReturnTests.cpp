/*
 * Plays every story found in the data files and rebuilds it from its template at each stage, to
 * check that it looks the same as before she left. FindStages reads which story is played in which
 * scene, and each story becomes one test that goes through all its scenes. PlayStory opens what
 * must be done first, then takes quest after quest through PlayQuest, which compares the story
 * before, during and at the end of each. Quests nobody gives in one scene have to be played in
 * another.
 */
#include "engine/scene/Describe.h"
#include "game/npcs/NPCDeliveryReceiver.h"
#include "game/npcs/NPCMiniQuest.h"
#include "game/npcs/NPCQuestMarks.h"
#include "game/npcs/OnStage.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/CanBeMet.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/play/StoryPlayer.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

namespace
{
/// Compares all moments of a story with what the player finds when she comes back.
class StoryReturn : public StoryPlayer, public testing::WithParamInterface<std::string>
{
protected:
    StoryReturn()
    {
        // A single language, whatever the machine is set to.
        Platform::getLanguages = [] { return std::vector<std::string>{"id"}; };
    }

    /// She has been away: the story begins anew, from what she has done, unless its time has not come yet.
    void ComeBack(const std::string& name)
    {
        Settle();
        // A story that is still hidden is left alone, as there is nothing yet to begin anew.
        if (World::FindObject(name)->IsActive())
            BeginAnew(name);
    }
    void BeginAnew(const std::string& name)
    {
        // The old tree goes first and a frame passes, so that the name belongs to the new one
        // alone. Pointers into the old tree must not be used afterwards, which is why callers look
        // the story up by name each time.
        World::Destroy(World::FindObject(name));
        PlayFrame();
        World::Instantiate(*World::GetTemplate("stories/" + name));
        Settle();
    }

    /// She does not wait for the last talk.
    void WinAndLeave(const std::string& name)
    {
        // Asks whether the bosses are down, not whether they are gone, so the story is rebuilt
        // before Settle can play the talk after the fight.
        const auto stands = [](const StoryBoss* boss) { return !boss->IsDown(); };
        for (int step = 0; step < 600 && std::ranges::any_of(World::FindAll<StoryBoss>(), stands); ++step)
        {
            for (StoryBoss* boss : World::FindAll<StoryBoss>())
                boss->Punched(/*isOneHit*/ false);
            Play(0.2f);
        }
        BeginAnew(name);
    }

    void ExpectSameAfterReturn(const std::string& name, const std::string& moment)
    {
        // The view holds plain texts, so it outlives the objects that ComeBack destroys.
        const View before = Look(*World::FindObject(name));
        ComeBack(name);
        ExpectSame(before, *World::FindObject(name), moment);
    }

    static void Finish(const std::string& questID)
    {
        // Claims the quest and tells the listeners that it is over, without anybody being spoken
        // to.
        QuestManager::Instance()->ClaimCompletedQuest(questID);
        QuestManager::Instance()->OnQuestOver.Raise(questID);
    }

    /// What has to be done before. Until then, nobody calls her.
    void OpenGates(const std::string& name, const QuestNPC& first)
    {
        // Checked before the gates open: as long as the first quest cannot begin, no mark may call
        // her.
        for (const auto* mark : World::FindObject(name)->GetComponentsInChildren<NPCQuestCanvasScript>())
            EXPECT_TRUE(first.CanBegin() || !mark->object->FindChild("Available")->IsActive())
                << mark->object->GetParent()->name << " calls her too early";
        for (const QuestID& before : first.showOnQuestLogWhenTheseQuestsDone)
        {
            Finish(before);
        }
        Settle();
        if (first.showWhenStandUnlocked.empty())
            return;
        // The stand is written straight into the save, and the story has to be rebuilt to take
        // notice of it.
        OfflineDataManager::Instance()->standsDataList.push_back({.standID = first.showWhenStandUnlocked});
        ComeBack(name);  // from the canteen
    }

    /// Some chains play in two scenes: what nobody has here is over when she comes back.
    void PlayStory(const std::string& name)
    {
        Settle();
        QuestManager& quests = *QuestManager::Instance();
        // Chains count from 1, so a story with the ID aci begins with aci-1.
        const std::string first = World::FindObject(name)->GetComponent<BaseStorySceneInstance>()->storyID + "-1";
        OpenGates(name, *quests.GetQuestNPC(first));
        // Each pass has to get its quest claimed, here or through Finish, or the same quest would
        // come up again. The ID is copied first because it is needed after the quest has been
        // played.
        while (const QuestData* const quest = quests.GetQuestDataOngoingProgress(first))
        {
            const std::string questID = quest->quest->QuestID;
            PlayQuest(name, *quest);
            if (quest->isClaimed)
                played.insert(questID);
            else
            {
                missed.insert(questID);
                Finish(questID);
                ComeBack(name);
            }
        }
        ExpectSameAfterReturn(name, "when it is over");
        // When the chain is over, nobody in it may still have something to say.
        for (auto* person : World::FindObject(name)->GetComponentsInChildren<NPCControllerScript>())
            EXPECT_FALSE(person->IsInteractionShown()) << person->object->name << " still has a marker";
    }

    /// Who has marked a quest of this place finds somebody or something of its story.
    void ExpectMark(const std::string& name, const QuestNPC& quest, const std::string& moment) const
    {
        // Quests without a mark, or set in another scene, cannot be checked here.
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
            // If the one on stage is another object than the person, the story has them, and they
            // must not be available for errands. If it is the person, they must be. Whoever has
            // nobody on stage, no errands or a hidden parent is skipped.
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
        // The quest is live data: its state changes during each Talk, so it is asked again after
        // every step.
        if (!quest.IsStarted())
        {
            ExpectSameAfterReturn(name, "before " + questID);
            ExpectMark(name, *quest.quest, "before");
            ExpectAsked("before " + questID);
            Talk(*World::FindObject(name));
        }
        if (IsInFight())
        {
            // She leaves before the first blow and must not come back into the fight. Then she
            // wins, leaves before the last talk, and has to get the quest claimed by talking,
            // without fighting again.
            ComeBack(name);
            EXPECT_FALSE(IsInFight()) << "before she is ready";
            Talk(*World::FindObject(name));
            WinAndLeave(name);
            Talk(*World::FindObject(name));
            EXPECT_TRUE(quest.isClaimed) << "she has to fight again";
        }
        // Either it is done, or nobody here starts it. In the second case PlayStory notes it as
        // missed.
        if (quest.isClaimed || !quest.IsStarted())
            return;
        ExpectSameAfterReturn(name, "during " + questID);
        ExpectMark(name, *quest.quest, "during");
        ExpectAsked("during " + questID);
        // Fills the progress in one go instead of doing what the quest asks for.
        QuestManager::Instance()->AddQuestProgress(questID, quest.quest->MaxProgress);
        Settle();
        // Some quests are claimed as soon as they are full and need no closing talk.
        if (quest.isClaimed)
            return;
        ExpectSameAfterReturn(name, "at the end of " + questID);
        Talk(*World::FindObject(name));
    }

    // Collected over all scenes of one story, and compared at the end.
    std::set<std::string> played, missed;
};

static std::string TextOf(const std::filesystem::path& file)
{
    // A file that cannot be opened gives an empty text, in which FindStages finds no story.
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
    // Each pattern stops at the next quotation mark, so "stories/cakwe" gives cakwe. The second
    // expects exactly one space after the colon.
    static const std::regex story(R"re("stories/(.*?)")re"), storyID(R"re("storyID": "(.*?)")re");
    std::vector<Stage> stages;
    for (const auto& scene : std::filesystem::directory_iterator("data/scenes"))
    {
        const std::string text = TextOf(scene.path());
        // The matches point into text, which therefore has to live as long as the loop.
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
    // A set, so that a story played in two scenes still makes one test.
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
        // Set before PlayStory, because Settle compares it with the scene that is loaded.
        scene = stage.scene;
        LoadScene(scene);
        // Quests start from an empty player in each scene, so the second scene plays the chain
        // from its beginning and not from where the first one ended.
        PlayerData_Storage newPlayer;
        QuestManager::Instance()->LoadQuestData(newPlayer);
        PlayStory(stage.file);
    }
    // A quest missed in one scene is fine if it was played in another; one that was played in none
    // fails.
    for (const std::string& quest : missed)
        EXPECT_TRUE(played.contains(quest)) << "nobody has anything to say in " << quest;
}

static std::string NameOf(const testing::TestParamInfo<std::string>& story)
{
    std::string name = story.param;
    // GoogleTest accepts only letters, digits and underscores in these names, so a-b becomes a_b.
    std::ranges::replace(name, '-', '_');
    return name;
}

// The list is read from the data folder while the tests are registered, before a game is running,
// so the working directory must already contain it.
INSTANTIATE_TEST_SUITE_P(, StoryReturn, testing::ValuesIn(FindStories()), NameOf);
}  // namespace
