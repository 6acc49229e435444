/*
 * Tests how QuestManager handles the life of quests: starting, progress, completion and claiming,
 * the events told on the way, and what survives from one run to the next. Most tests load a scene
 * with BeginRun, change quests through the manager and read them back with Data. BeginNextRun
 * saves, ends the run and begins another, so what is read after it has gone through
 * OfflineDataManager. The last test feeds whole saves to LoadQuestData and looks at what
 * SaveQuestData gives back.
 */
#include "game/quests/QuestManager.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"
#include "game/core/clock/DayNightManager.h"
#include "game/map/MapScreenScript.h"
#include "game/save/OfflineDataManager.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <algorithm>
#include <fstream>

namespace
{
class Quests : public GameTest
{
protected:
    void BeginRun()
    {
        LoadScene("Canteen");
        // Loading the scene does not fill the list of quests yet; that takes some frames, as
        // AreLoadedInTheirTurnAlsoWhenTheRunBeganInTheMenu shows.
        Play(0.1f);
    }
    void BeginNextRun()
    {
        // Must come before EndRun, while the managers that hold the progress are still there.
        OfflineDataManager::Instance()->SaveAllData();
        Loop::EndRun();
        BeginRun();
    }
    // Asks for the current manager at each call, so after BeginNextRun it gives the data of the
    // new run. The id must exist, as the result is dereferenced at once.
    static const QuestData& Data(const std::string& questID)
    {
        return *QuestManager::Instance()->GetQuestData(questID);
    }
};

TEST_F(Quests, AreCountedHoweverManyTheSaveClaims)
{
    // Has to be written before BeginRun reads it; the temporary stream closes at the end of the
    // statement, so the text is on disk by then. The number is the largest a 32-bit int holds, and
    // counting one more would overflow it. Loading must therefore bring it down, and the test
    // compares with whatever it became.
    std::ofstream(userFolder.path + "/BrellineMobile3.json") << R"({"mainQuestCompleted": 2147483647})";
    BeginRun();
    const int before = OfflineDataManager::Instance()->mainQuestCompleted;
    QuestManager::Instance()->ClaimCompletedQuest("Story0-1");
    EXPECT_EQ(OfflineDataManager::Instance()->mainQuestCompleted, before + 1);
}

TEST_F(Quests, TellEachStepOfTheirLifeOnce)
{
    BeginRun();
    QuestManager* const quests = QuestManager::Instance();
    std::vector<std::string> told;
    // The listener outlives this call, so it copies "what", which may refer to a temporary string,
    // and only refers to "told", where the entries are gathered.
    const auto tell = [&](Event<std::string>& event, const std::string& what)
    { event.Add(quests, [&told, what](const std::string& questID) { told.push_back(questID + what); }); };
    tell(quests->OnQuestStart, " starts");
    tell(quests->OnAddProgress, " goes on");
    tell(quests->OnQuestFinish, " is complete");
    tell(quests->OnQuestClaimed, " is claimed");

    // Not started yet, so this must neither count nor be told. The second StartQuest below is just
    // as silent.
    quests->AddQuestProgress("telor-3", 1);
    quests->StartQuest("telor-3");
    quests->StartQuest("telor-3");
    quests->AddQuestProgress("telor-3", 1);
    EXPECT_FALSE(quests->IsQuestComplete("telor-3"));
    // Progress is not cut off at what the quest needs: 1 + 100 gives 101. Completion is told
    // before the progress that brought it about. Later progress, before or after the claim,
    // changes nothing and is not told.
    quests->AddQuestProgress("telor-3", 100);
    quests->AddQuestProgress("telor-3", 1);
    EXPECT_TRUE(quests->IsQuestComplete("telor-3"));
    quests->ClaimCompletedQuest("telor-3");
    quests->AddQuestProgress("telor-3", 1);

    EXPECT_EQ(Data("telor-3").CurrentProgress, 101);
    EXPECT_EQ(told, (std::vector<std::string>{"telor-3 starts", "telor-3 goes on", "telor-3 is complete",
                                              "telor-3 goes on", "telor-3 is claimed"}));
}

TEST_F(Quests, LeadToTheFirstOneThatIsNotClaimed)
{
    BeginRun();
    QuestManager* const quests = QuestManager::Instance();
    // Leaves out telor-3, so the search from telor-1 has to pass telor-2 and stop there. Telor-4
    // is claimed and the last of its chain, so a search from it finds nothing.
    for (const char* questID : {"telor-1", "telor-2", "telor-4"})
        quests->ClaimCompletedQuest(questID);
    EXPECT_EQ(quests->GetQuestDataOngoingProgress("telor-1"), quests->GetQuestData("telor-3"));
    EXPECT_EQ(quests->GetQuestDataOngoingProgress("telor-4"), nullptr);
}

TEST_F(Quests, ThatNobodyHasWrittenAreLoggedAndChangeNothing)
{
    BeginRun();
    const LogCatcher log;
    QuestManager* const quests = QuestManager::Instance();
    quests->StartQuest("telor-5");
    quests->AddQuestProgress("telor-5", 1);
    quests->ClaimCompletedQuest("telor-5");
    EXPECT_FALSE(quests->IsCompletedQuestClaimed("telor-5"));
    // One line for each of the four calls above, the question whether it is claimed included.
    EXPECT_EQ(log.lines, std::vector<std::string>(4, "There is no quest \"telor-5\""));
    EXPECT_EQ(OfflineDataManager::Instance()->mainQuestCompleted, 0);
}

TEST_F(Quests, WaitForNobodyWhereNoNameIsGiven)
{
    // Empty names count as no requirement, not as quests that are unknown and so can't be claimed.
    const QuestNPC quest{.showOnQuestLogWhenTheseQuestsDone = {"", ""}};
    EXPECT_TRUE(quest.AreRequiredQuestsClaimed());
}

TEST_F(Quests, OfTheDayAndOfTheNightNeedAClock)
{
    const QuestNPC always, atNoon{.availableTime = QuestTimeOfDay::NoonOnly},
        atNight{.availableTime = QuestTimeOfDay::NightOnly};
    EXPECT_TRUE(always.IsAvailableNow());
    // There is no clock yet. A quest bound to a time of day is then not available, while one
    // without such a bound is.
    EXPECT_FALSE(atNoon.IsAvailableNow() || atNight.IsAvailableNow());

    DayNightManager* const clock = World::AddObject("Clock")->AddComponent<DayNightManager>();
    for (const DayPhase phase : {DayPhase::Day, DayPhase::Night})
    {
        clock->SetTimeDay(phase);
        EXPECT_EQ(atNoon.IsAvailableNow(), phase == DayPhase::Day);
        EXPECT_EQ(atNight.IsAvailableNow(), phase == DayPhase::Night);
    }
}

TEST_F(Quests, GoOnInTheNextRun)
{
    BeginRun();
    QuestManager* const quests = QuestManager::Instance();
    quests->ClaimCompletedQuest("telor-1");
    quests->StartQuest("telor-3");
    quests->AddQuestProgress("telor-3", 2);
    BeginNextRun();
    EXPECT_TRUE(Data("telor-1").isClaimed);
    EXPECT_EQ(Data("telor-3").CurrentProgress, 2);
    EXPECT_FALSE(Data("telor-4").IsStarted());
    // Only the claimed telor-1 counts; telor-3 has progress but is not claimed.
    EXPECT_EQ(OfflineDataManager::Instance()->sideQuestCompleted, 1);

    // The reset is not saved, and BeginRun merely loads the scene again, so the quests must follow
    // the data held in memory.
    OfflineDataManager::Instance()->ResetAllData(/*save*/ false);
    BeginRun();
    EXPECT_FALSE(Data("telor-1").isClaimed);
}

TEST_F(Quests, AreLoadedInTheirTurnAlsoWhenTheRunBeganInTheMenu)
{
    LoadScene("MainMenu");
    // Called for its effect alone: the save manager has to exist and get a frame while the menu is
    // still the scene.
    OfflineDataManager::Instance();
    PlayFrame();  // the save is there before the scene
    LoadScene("Canteen");
    EXPECT_TRUE(QuestManager::Instance()->GetAllQuestDatas().empty());
    Play(0.1f);
    EXPECT_FALSE(QuestManager::Instance()->GetAllQuestDatas().empty());
}

TEST_F(Quests, TakeTheirMarkFromTheMap)
{
    BeginRun();
    QuestManager& quests = *QuestManager::Instance();
    // Sets a marker, makes the change and tells whether the marker is still there. The order of
    // the checks below matters, since starting telor-1 changes what its marker depends on.
    const auto isMarkedAfter = [](const char* target, const char* scene, const auto& change)
    {
        MapScreenScript::Instance()->SetMapMarkerForQuest(target, scene);
        change();
        return MapScreenScript::HasMarker();
    };
    const auto startQuest = [&] { quests.StartQuest("telor-1"); };
    const auto letDayBegin = [&] { quests.CheckClearAllQuestMarker(); };

    EXPECT_TRUE(isMarkedAfter("SQTelorPedagangTelor", "Street", letDayBegin));
    quests.ClaimCompletedQuest("babi-ngepet-1");
    EXPECT_FALSE(isMarkedAfter("SQBabiNgepetHanship", "Village", letDayBegin)) << "he waits only by night";
    EXPECT_FALSE(isMarkedAfter("SQTelorPedagangTelor", "Street", startQuest));
}

TEST_F(Quests, AreNotLostByAManagerThatComesLate)
{
    BeginRun();
    QuestManager::Instance()->ClaimCompletedQuest("telor-1");
    // Asking for the manager after this frame must give one that knows the claim. The second check
    // goes through a save, which a manager that came up empty would have spoiled.
    World::Destroy(QuestManager::Instance()->object);
    PlayFrame();
    EXPECT_TRUE(Data("telor-1").isClaimed);
    BeginNextRun();
    EXPECT_TRUE(Data("telor-1").isClaimed);
}

TEST_F(Quests, AreNotLostByAManagerMadeWhereNoneIsAllowed)
{
    BeginRun();
    QuestManager::Instance()->ClaimCompletedQuest("telor-1");
    // Ends the run without SaveAllData, unlike BeginNextRun. The manager made in the menu has no
    // quests, and its empty list must not replace the progress made before.
    Loop::EndRun();

    LoadScene("MainMenu");
    {
        // Keeps what is logged in the menu out of the output; the block ends its work before the
        // next run begins.
        const LogCatcher quiet;
        EXPECT_TRUE(QuestManager::Instance()->GetAllQuestDatas().empty());
    }
    BeginRun();
    EXPECT_TRUE(Data("telor-1").isClaimed);
    BeginNextRun();
    EXPECT_TRUE(Data("telor-1").isClaimed);
}

TEST_F(Quests, AreThereEvenIfTheFileOfOthersIsMissing)
{
    QuestManager* const quests = World::AddObject("Quests")->AddComponent<QuestManager>();
    const auto read = [quests]
    {
        FromJson(*quests, R"({"questNPCs": ["data/quests/missing.json", "data/quests/telor.json"]})");
        PlayerData_Storage newPlayer;
        quests->LoadQuestData(newPlayer);
    };
    // The missing file makes one fault and is passed over; the four quests are those of
    // telor.json.
    EXPECT_EQ(FaultsOf(read).size(), 1);
    EXPECT_EQ(quests->GetAllQuestDatas().size(), 4);
}

TEST_F(Quests, FitTheRestOfTheirSave)
{
    // A save as it is loaded, and the quests that must be in what is saved afterwards. The numbers
    // of a quest are its progress and whether it is claimed, with -1 for one not started.
    // "Story1-20" thus goes from 3 back to 0: still started, but with its progress to be made
    // again.
    struct Case
    {
        const char* story;
        PlayerData_Storage save;
        std::vector<Quest_Data> quests;
    };
    const Case cases[] = {
        {"the first customer is gone",
         {.questDataList = {{"Story0-1", 1, true}}},
         {{"Story0-1", -1, false}, {"Story0-2", -1, false}}},
        {"so are the boxes",
         {.questDataList = {{"Story1-19", 1, true}, {"Story1-20", 3, false}}},
         {{"Story1-19", 1, true}, {"Story1-20", 0, false}}},
        {"the tutorial is over",
         {.isTutorialFinished = true},
         {{"Story0-1", 1, true}, {"Story0-12", 1, true}, {"Story0-13", -1, false}}},
        {"egg rolls come after the tutorial",
         {.standsDataList = {{.standID = "gerobak-telur-gulung"}}},
         {{"Story0-12", 1, true}, {"telor-1", 1, true}, {"telor-4", 1, true}}},
        {"siomay is sold",
         {.standsDataList = {{.standID = "gerobak-siomay"}}},
         {{"siomay-1", 1, true}, {"siomay-5", 1, true}, {"telor-4", -1, false}}},
        {"siomay is not sold yet",
         {.standsDataList = {{.standID = "gerobak-siomay", .currTier = -1}}},
         {{"siomay-1", -1, false}, {"siomay-5", -1, false}}},
        {"somebody fries fritters",
         {.standsDataList = {{.standID = "stand-gorengan", .isStaffUnlocked = true}}},
         {{"gorengan-1", 1, true}, {"gorengan-3", 1, true}}},
        {"nobody could take it later", {.questDataList = {{"Story4-15", 1, false}}}, {{"Story4-15", 1, true}}},
        {"its reward is still to come", {.questDataList = {{"maling-7", 1, false}}}, {{"maling-7", 1, false}}},
        {"somebody waits for it", {.questDataList = {{"maling-1", 1, false}}}, {{"maling-1", 1, false}}},
        {"the first of two counts",
         {.questDataList = {{"telor-3", 1, false}, {"telor-3", 2, false}}},
         {{"telor-3", 1, false}}},
    };
    for (const auto& [story, saved, expected] : cases)
    {
        SCOPED_TRACE(story);
        // Copied because the cases are const, while loading may change the save. One manager
        // serves all the cases, so a load must leave nothing of the one before.
        PlayerData_Storage save = saved;
        QuestManager::Instance()->LoadQuestData(save);
        save.questDataList = QuestManager::Instance()->SaveQuestData();
        // Compares id, progress and claim together and wants exactly one match, so an entry saved
        // twice fails as well.
        for (const Quest_Data& quest : expected)
            EXPECT_EQ(std::ranges::count(save.questDataList, quest), 1) << quest.questID;
        // The flag and "Story0-12" must agree after loading. The case of the egg rolls does not
        // set the flag itself, yet ends with that quest claimed, so loading has to set it.
        const bool isTutorialOver = std::ranges::count(save.questDataList, Quest_Data{"Story0-12", 1, true}) > 0;
        EXPECT_EQ(save.isTutorialFinished, isTutorialOver);
    }
}
}  // namespace
