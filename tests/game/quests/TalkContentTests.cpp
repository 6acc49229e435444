#include "engine/data/Describe.h"
#include "game/npcs/QuestMarkableScript.h"
#include "game/quests/BaseStorySceneInstance.h"
#include "game/quests/QuestID.h"
#include "game/quests/QuestNPC.h"
#include "game/quests/dialogue/QuestDialogScript.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/GameTest.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>

namespace
{
class TalkContent : public GameTest
{
protected:
    TalkContent()
    {
        LanguageLibraryManager::Instance();
        PlayFrame();
    }

    static int CountLetters(const std::string& text)
    {
        return static_cast<int>(std::ranges::count_if(text, [](char letter) { return (letter & 0xC0) != 0x80; }));
    }
    static void ExpectFits(const std::string& id, int letters)
    {
        for (const Language language : {Language::English, Language::Indonesia})
            EXPECT_LE(CountLetters(LanguageLibraryManager::GetText(id, language)), letters) << id;
    }

    /// Whether everybody is there who speaks, and every cue says what happens.
    static bool CanPlay(const SceneObject& story, const std::string& talk)
    {
        const auto fits = [&](const TalkLine& line)
        {
            return story.GetComponent<QuestDialogScript>()->HasCue(line.cue)
                   && (line.who.empty() || story.FindChild(line.who));
        };
        const Talk* const lines = LanguageLibraryManager::FindTalk(talk);
        return !lines || std::ranges::all_of(*lines, fits);
    }

    static bool HasTarget(const SceneObject& story, const QuestNPC& quest)
    {
        const auto isTarget = [&](const QuestMarkableScript* markable)
        { return markable->markableIDEnum == quest.markableTargetIDEnum; };
        return std::ranges::any_of(story.GetComponentsInChildren<QuestMarkableScript>(true), isTarget);
    }
};

/// One for a quest that does not exist would never be heard.
TEST_F(TalkContent, BelongsToQuests)
{
    for (const auto& [name, talk] : LanguageLibraryManager::Instance()->GetTalks())
    {
        const std::size_t end = name.rfind('-');
        const QuestID quest = name.substr(0, end);
        if (name.substr(end + 1) != "start" && name.substr(end + 1) != "finish")
            continue;
        const auto* const chain = LoadAsset<QuestChain>("data/quests/" + quest.GetChain() + ".json");
        EXPECT_TRUE(chain && std::ranges::count(*chain, quest, &QuestNPC::QuestID) == 1) << name;
    }
}

TEST_F(TalkContent, FitsIntoItsBoxAndIsSaidBySomebody)
{
    for (const auto& [name, talk] : LanguageLibraryManager::Instance()->GetTalks())
        for (const TalkLine& line : talk)
        {
            SCOPED_TRACE(name);
            if (line.textID.empty())
                continue;
            EXPECT_TRUE(LanguageLibraryManager::HasText("name-" + line.who)) << "nobody is called " << line.who;
            EXPECT_TRUE(std::set<std::string>({"", "happy", "sad", "angry"}).contains(line.mood)) << line.mood;
            EXPECT_LE(line.answers.size(), 4);
            ExpectFits(line.textID, 100);
            for (const TalkAnswer& answer : line.answers)
                ExpectFits(answer.textID, 28);
        }
}

/// Some chains play in two scenes.
TEST_F(TalkContent, IsStagedWhole)
{
    std::map<std::string, std::vector<const SceneObject*>> storiesOf;
    for (const auto& file : std::filesystem::directory_iterator("data/templates/stories"))
    {
        const SceneObject* const story = World::GetTemplate("stories/" + file.path().stem().string());
        storiesOf[story->GetComponent<BaseStorySceneInstance>()->storyID].push_back(story);
    }
    for (const auto& [chain, stories] : storiesOf)
        for (const QuestNPC& quest : *LoadAsset<QuestChain>("data/quests/" + chain + ".json"))
        {
            const auto isIn = [&](const auto& check, const auto& what)
            { return std::ranges::any_of(stories, [&](const SceneObject* story) { return check(*story, what); }); };
            EXPECT_TRUE(!quest.isMarkable || isIn(HasTarget, quest)) << quest.QuestID << " leads to nobody on the map";
            for (const char* moment : {"-start", "-finish"})
                EXPECT_TRUE(isIn(CanPlay, quest.QuestID + moment))
                    << quest.QuestID << moment << " needs somebody or a cue that is not there";
        }
}
}  // namespace
