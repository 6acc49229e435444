/*
 * Checks which quests the journal shows and in what order. Each case gives some quests a state,
 * has SortForJournal() arrange them all and compares the result as one line of text, in which
 * Read() puts a mark behind each id. Quests that must not be shown are simply absent from that
 * line.
 */
#include "game/quests/QuestManager.h"
#include "game/quests/journal/JournalOrder.h"
#include "tests/GameTest.h"

namespace
{
class JournalOrder : public GameTest
{
};

/// From top to bottom: ! = begun, ? = to be had, @ = not on this level, . = done
std::string Read(const std::vector<JournalEntry>& entries)
{
    // The status itself is the index, so the marks have to stand in the order of its values.
    const char* const marks[] = {"!", "?", "@", "."};
    std::string text;
    for (const JournalEntry& entry : entries)
        text += entry.data->quest->QuestID + marks[static_cast<int>(entry.status)] + ' ';
    return text;
}

TEST_F(JournalOrder, BeginsWithWhatSheIsBusyWith)
{
    // The entries sorted below hold pointers into this list, so it must not grow or go while they
    // are in use.
    const std::vector<QuestNPC> quests = {
        {.QuestID = "cake", .minLevelRequirement = 9, .NextQuestID = "pie"},
        {.QuestID = "pie", .minLevelRequirement = 9, .showWhenStandUnlocked = {"stand-mie"}},
        {.QuestID = "egg", .NextQuestID = "hen"},
        {.QuestID = "hen", .showWhenStandUnlocked = {"stand-mie"}},
        {.QuestID = "noodle", .showWhenStandUnlocked = {"stand-mie"}},
        {.QuestID = "party", .showOnQuestLogWhenTheseQuestsDone = {{"Story0-14"}}},
        {.QuestID = "secret", .showQuestOnQuestLog = false, .NextQuestID = "answer"},
        {.QuestID = "answer"},
        {.QuestID = "tea"},
    };
    constexpr int begun = 0, done = 1;
    struct Case
    {
        const char* story;
        std::map<std::string, int> state;
        const char* journal;
    };
    // Followers of a finished quest stand behind those that were open from the beginning: hen
    // comes before tea in the list above, but after it here. Noodle and party are still waiting
    // for something and appear in no line unless the state names them.
    const Case cases[] = {
        {"what needs a higher level waits behind all others", {}, "egg? tea? cake@ "},
        {"she has begun something", {{"tea", begun}}, "tea! egg? cake@ "},
        {"a chain goes on, whatever its next quest waits for", {{"egg", done}}, "tea? hen? cake@ egg. "},
        {"so it does if its level has not come yet", {{"cake", done}}, "egg? tea? pie@ cake. "},
        {"a quest that is not told of leads to one that is", {{"secret", done}}, "egg? tea? answer? cake@ "},
        {"what comes later has begun already", {{"hen", begun}, {"noodle", done}}, "hen! egg? tea? cake@ noodle. "},
    };
    for (const auto& [story, state, journal] : cases)
    {
        SCOPED_TRACE(story);
        std::vector<QuestData> datas;
        for (const QuestNPC& quest : quests)
        {
            const auto known = state.find(quest.QuestID);
            // A quest outside the map keeps the default second value, one inside it gets 0. That
            // alone tells a begun quest from an untouched one, as neither is done.
            datas.push_back(known == state.end() ? QuestData{&quest} : QuestData{&quest, 0, known->second == done});
        }
        EXPECT_EQ(Read(SortForJournal(datas)), journal);
    }
}
}  // namespace
