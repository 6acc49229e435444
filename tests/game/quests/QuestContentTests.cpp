/*
 * Checks the quest data that the game ships with: ids are there once and known to QuestManager,
 * the whole list can be claimed, fixed numbers still exist, and references to unknown ids are
 * reported. The fixture loads the quests with a default save before a test begins. The tests then
 * either read the JSON files themselves and compare them with the manager, or go through the list
 * that the manager holds.
 */
#include "engine/data/Describe.h"
#include "game/quests/ItemToAddRemove.h"
#include "game/quests/QuestManager.h"
#include "game/save/PlayerData_Storage.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <filesystem>
#include <map>
#include <set>

namespace
{
class QuestContent : public GameTest
{
protected:
    QuestContent()
    {
        // Has to be a named variable, because LoadQuestData can also write to the save that it is
        // given, for instance its isTutorialFinished.
        PlayerData_Storage newPlayer;
        quests->LoadQuestData(newPlayer);
    }

    // Initialised before the constructor's body runs, which already uses it to load the quests.
    QuestManager* const quests = QuestManager::Instance();
};

TEST_F(QuestContent, AreKnownToTheGameAndThereOnce)
{
    std::set<std::string> ids;
    for (const auto& file : std::filesystem::directory_iterator("data/quests"))
    {
        if (file.path().extension() != ".json")
            continue;
        SCOPED_TRACE(file.path());
        const QuestChain& chain = *LoadAsset<QuestChain>(file.path());
        for (std::size_t i = 0; i < chain.size(); ++i)
        {
            // The set outlives the loop over the files, so an id is also caught if its second use
            // is in another file.
            EXPECT_TRUE(ids.insert(chain[i].QuestID).second) << chain[i].QuestID << " is there twice";
            // Compares addresses, not contents: the manager must point at the very element that
            // LoadAsset returns for this file, and an equal copy would fail.
            EXPECT_EQ(quests->GetQuestNPC(chain[i].QuestID), &chain[i]) << "the quest manager does not name the file";
        }
    }
}

TEST_F(QuestContent, CanBePlayedToTheEnd)
{
    // Makes one pass over the quests and claims what a player could have by then, without starting
    // it or making progress. So this tests order and requirements, not whether the deeds can be
    // done.
    const auto claimWhatIsOffered = [this]
    {
        bool isAnyOffered = false;
        const QuestData* previous = nullptr;
        for (const QuestData& data : quests->GetAllQuestDatas())
        {
            // A quest has its turn if it is the first of the list, if the one before it is
            // claimed, or if the one before it has no NextQuestID and so ends its chain. This
            // relies on the list keeping the quests of a chain together and in order.
            const bool isItsTurn = !previous || previous->isClaimed || previous->quest->NextQuestID.empty();
            previous = &data;
            if (data.isClaimed || !isItsTurn || !data.quest->AreRequiredQuestsClaimed())
                continue;
            quests->ClaimCompletedQuest(data.quest->QuestID);
            isAnyOffered = true;
        }
        return isAnyOffered;
    };
    // One pass may not be enough, as a quest can require one that stands further down the list.
    // The loop ends because claiming sets isClaimed; if it did not, the same quest would be
    // offered forever.
    while (claimWhatIsOffered())
        ;
    for (const QuestData& data : quests->GetAllQuestDatas())
        EXPECT_TRUE(data.isClaimed) << data.quest->QuestID << " is never offered";
}

TEST_F(QuestContent, KeepsTheNumbersThatSavesRulesAndScenesKnow)
{
    // Only the numbers listed must exist, so gaps are fine and a new quest needs no entry. The key
    // and a number make the id: "Story1" and 17 give "Story1-17".
    const std::map<std::string, std::vector<int>> numbers = {
        {"Story0", {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14}},
        {"Story1", {17, 19, 20, 26, 32, 34, 36}},
        {"Story2", {15, 20, 24, 29, 31, 32, 33, 40, 43, 44, 45, 47}},
        {"Story3", {12, 15, 20, 21, 26, 30, 31, 32}},
        {"Story4", {7, 9, 12, 13, 15, 22, 25, 28, 31, 35, 36, 37, 39}},
        {"aci", {9}},
        {"babi-ngepet", {4, 6, 10}},
        {"bioskop", {7}},
        {"blender", {7}},
        {"burger", {9}},
        {"cakwe", {4, 6}},
        {"chiki", {9}},
        {"crepes", {2, 4, 8}},
        {"es-potong", {9}},
        {"gorengan", {1, 2, 3}},
        {"instant", {8}},
        {"kebab", {9}},
        {"local", {4}},
        {"mainan", {10}},
        {"maling", {7, 8}},
        {"mie-ayam", {11}},
        {"minuman", {8}},
        {"piscok", {8}},
        {"restocker", {10}},
        {"robot-sampah", {7}},
        {"siomay", {1, 2, 3, 4, 5}},
        {"telor", {1, 2, 3, 4}},
    };
    for (const auto& [chain, fixed] : numbers)
        for (const int number : fixed)
            EXPECT_TRUE(quests->GetQuestNPC(chain + '-' + std::to_string(number)));
}

/// Wherever data names a quest, a stand, an item or what is done to one.
TEST_F(QuestContent, ReportsIdsThatNobodyHas)
{
    // The value read is thrown away, since only the faults reported on the way count.
    const auto read = []<class T>(T&& value, const char* json) { FromJson(value, json); };
    const auto readAll = [&]
    {
        // "Story0-12" exists and gives no fault, so the report names index 1, the second entry of
        // the list.
        read(QuestNPC(), R"({"NextQuestID": "telor-5", "showOnQuestLogWhenTheseQuestsDone": ["Story0-12", "telr-1"]})");
        read(QuestNPC(), R"({"showWhenStandUnlocked": "stand-mei"})");
        // Is right and must stay silent: the six faults expected below come from the other five
        // reads, two of them from the first.
        read(QuestNPC(), R"({"deed": "Serve", "of": "stand-mie"})");
        read(QuestNPC(), R"({"deed": "Buy", "of": "item-chiar"})");
        read(ItemToAddRemove(), R"({"itemID": "item-chiar"})");
        read(RewardData(), R"({"type": "Item"})");
    };
    EXPECT_EQ(FaultsOf(readAll),
              (std::vector<std::string>{"json: showOnQuestLogWhenTheseQuestsDone/1 finds no quest \"telr-1\"",
                                        "json: NextQuestID finds no quest \"telor-5\"",
                                        "json: showWhenStandUnlocked finds no stand \"stand-mei\"",
                                        "json: of finds no stand, item or scene \"item-chiar\"",
                                        "json: itemID finds no item \"item-chiar\"",
                                        "json: does not say the \"id\" of the Item"}));
}

TEST_F(QuestContent, LeadsToPlayableScenes)
{
    const std::set<std::string> scenes = {"Canteen", "School", "Street", "Village", "City", "Warnet"};
    for (const QuestData& data : quests->GetAllQuestDatas())
        EXPECT_TRUE(!data.quest->isMarkable || scenes.contains(data.quest->sceneLocation.name)) << data.quest->QuestID;
}
}  // namespace
