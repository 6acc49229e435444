/*
 * Checks the talks that ship with the game rather than the code that plays them. One test asks
 * whether something in the game would ever start a talk, by comparing its name with the visitor
 * files, the mini quests and the quest chains. The other goes through the spoken lines and checks
 * speaker, mood, number of answers and length in both languages. The data is read by relative
 * paths, so the tests need the folder that holds "data" as their working directory.
 */
#include "engine/data/Describe.h"
#include "game/core/items/DataManager.h"
#include "game/quests/QuestID.h"
#include "game/quests/QuestNPC.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/GameTest.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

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
        // Counts letters instead of bytes: in UTF-8 the further bytes of a letter have the form
        // 10xxxxxx and are left out. "Über" has five bytes and counts as 4.
        return static_cast<int>(std::ranges::count_if(text, [](char letter) { return (letter & 0xC0) != 0x80; }));
    }
    static void ExpectFits(const std::string& id, int letters)
    {
        for (const Language language : {Language::English, Language::Indonesia})
            EXPECT_LE(CountLetters(LanguageLibraryManager::GetText(id, language)), letters)
                << id << " does not fit into its box";
    }
};

/// One for a quest that does not exist would never be heard.
TEST_F(TalkContent, BelongsToQuestsOrToSomebodyWhoChats)
{
    std::ostringstream visitors;
    for (const auto& file : std::filesystem::directory_iterator("data/templates/visitors"))
        visitors << std::ifstream(file.path()).rdbuf();
    for (const auto& [name, talk] : LanguageLibraryManager::Instance()->GetTalks())
    {
        const bool isOfHost = name.starts_with("npc-");  // of a game, whose data names it
        const bool isOfWitch = name == "start-quest" || name.starts_with("wish-") || name == "finish-quest";
        // The speaker of the first line decides, so a talk without lines must not get this far.
        if (isOfHost || isOfWitch || name.starts_with("talk-" + talk.front().who + '-'))
            continue;
        // With its quotes the name is only found whole, not as a part of a longer one.
        if (visitors.str().find('"' + name + '"') != std::string::npos)
            continue;
        // "Story0-2-start" is cut at its last dash into the quest "Story0-2" and the moment
        // "start".
        const std::size_t end = name.rfind('-');
        const QuestID quest = name.substr(0, end);
        const std::string moment = name.substr(end + 1);
        if (DataManager::GetMiniQuestData(quest)
            && std::set<std::string>({"start", "reminder", "delivered", "finish"}).contains(moment))
            continue;
        const auto* const chain = LoadAsset<QuestChain>("data/quests/" + quest.GetChain() + ".json");
        // Exactly once: a quest that stands twice in its chain fails as well.
        const bool isOfQuest = chain && std::ranges::count(*chain, quest, &QuestNPC::QuestID) == 1;
        EXPECT_TRUE(isOfQuest && (moment == "start" || moment == "finish"))
            << "nobody would hear " << name << ": a talk is named after its quest, and ends in -start or -finish";
    }
}

TEST_F(TalkContent, FitsIntoItsBoxAndIsSaidBySomebody)
{
    for (const auto& [name, talk] : LanguageLibraryManager::Instance()->GetTalks())
        for (const TalkLine& line : talk)
        {
            SCOPED_TRACE(name);
            // A line without text may just give a cue, so it needs neither speaker nor mood.
            if (line.textID.empty())
                continue;
            EXPECT_TRUE(LanguageLibraryManager::HasText("name-" + line.who)) << "nobody is called " << line.who;
            EXPECT_TRUE(std::set<std::string>({"", "happy", "sad", "angry"}).contains(line.mood))
                << "nobody can be " << line.mood;
            EXPECT_LE(line.answers.size(), 4);
            ExpectFits(line.textID, 100);
            for (const TalkAnswer& answer : line.answers)
                ExpectFits(answer.textID, 28);
        }
}
}  // namespace
