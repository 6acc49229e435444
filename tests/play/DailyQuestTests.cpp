/*
 * Tests the daily quest from the first help to the prize, with a clock and a server that the test
 * controls. The fixture puts its own functions into Platform, so changing now or isOnline is all
 * it takes to move time or cut the connection. Helps are raised as deeds, without walking to
 * anybody, and the prize is claimed through the journal as a player would. Claim joins these steps
 * and tells by the counter in the save whether anything was paid.
 */
#include "game/core/Deed.h"
#include "game/core/GameInputManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <functional>
#include <thread>

using namespace std::chrono;

namespace
{
/// There is a new quest each day, as long as her computer's clock goes on.
class DailyQuest : public PlayedGame
{
protected:
    DailyQuest()
    {
        // Set before the first scene is loaded, so that no quest is chosen by the real clock.
        Platform::getLocalTime = [this] { return now; };
        Platform::isServerThere = [this](const std::string&) { return isOnline; };
        OfflineDataManager::Instance()->questDataList.push_back({"Story0-12", 1, true});
        ComeToSchool();
    }

    void ComeToSchool()
    {
        LoadScene("School");
        Play(0.5f);
    }
    void ComeBack()
    {
        QuitAndStartAgain();
        ComeToSchool();
    }
    void OpenJournal()
    {
        player.Press("J");
        Play(0.5f);
    }
    void CloseScreen()
    {
        player.Press("Escape");
        Play(0.5f);
    }

    static OfflineDataManager& Record() { return *OfflineDataManager::Instance(); }

    // Covers the people of several quests, so that Claim need not know which one is on. The first
    // name comes twice because one quest counts two helps for him.
    static void HelpEverybody()
    {
        for (const char* who : {"SQMalingSatpam", "SQMalingSatpam", "SQEsPotongSD", "ch3WargaQ23", "SQHansip",
                                "SQMainanBocil", "MQBapakMuter", "ch3Warga"})
            Deeds::done.Raise(Deed::Help, who);
    }

    void ClickOnClaim()
    {
        player.ClickOn("Claim the prize");
        // Waits only while the loader is shown, so a claim that is refused at once goes straight
        // on. Frames alone would not do, as game time does not hurry the answer.
        while (UIUtilityManager::IsLoaderShown())
        {
            std::this_thread::sleep_for(milliseconds(1));  // the answer of the server takes real time
            PlayFrame();
        }
        Play(0.5f);
    }

    /// True if there was a prize.
    bool Claim()
    {
        const int before = Record().dailyQuestCompleted;
        HelpEverybody();
        OpenJournal();
        if (player.Sees("Claim the prize"))
            ClickOnClaim();
        const bool isClaimed = Record().dailyQuestCompleted > before;
        // Only a paid prize brings a screen with "Take it". The journal is closed in both cases.
        if (isClaimed)
        {
            Play(3);
            player.ClickOn("Take it");
            Play(0.5f);
        }
        CloseScreen();
        return isClaimed;
    }

    // At 20:00, a second less than 24 hours later is 19:59:59 on the next date. So the tests can
    // tell a full day from a mere change of date.
    local_seconds now = local_days(year(2027) / 3 / 14) + hours(20);
    bool isOnline = true;
};

TEST_F(DailyQuest, BeginsWithAGoodStartAndPaysWhoeverHasHelpedEverybody)
{
    OpenJournal();
    EXPECT_TRUE(player.Sees("A Good Start"));
    EXPECT_TRUE(player.Sees("Help the small taster in Food Street"));
    CloseScreen();
    Deeds::done.Raise(Deed::Help, "SQMalingSatpam");
    Deeds::done.Raise(Deed::Help, "SQMalingSatpam");
    OpenJournal();
    ClickOnClaim();  // which waits for the other one
    EXPECT_EQ(Record().dailyQuestCompleted, 0);
    CloseScreen();

    // The two helps from before the restart must have been kept, for only the last one is still to
    // come.
    ComeBack();
    // The message has to wait for the end of the scene: 8 s pass during it, and it must still be
    // seen afterwards.
    GameInputManager::Instance()->SetInDialogueCutscene(true);
    Deeds::done.Raise(Deed::Help, "SQEsPotongSD");
    Play(8);  // they say thank you
    GameInputManager::Instance()->SetInDialogueCutscene(false);
    Play(1.5f);
    EXPECT_TRUE(player.Sees("Enough for today! Your prize is in the journal"));
    const float money = Record().money, crystals = Record().moneyMp;
    OpenJournal();
    ClickOnClaim();
    Play(3);
    player.ClickOn("🎬 Watch a film for more");
    Play(12);
    player.ClickOn("Take it");
    Play(1.2f);
    // The sums include what the film adds.
    EXPECT_EQ(Record().money, money + 400);
    EXPECT_EQ(Record().moneyMp, crystals + 4);
    EXPECT_TRUE(InventoryManager::Instance()->globalBag.HasItem("item-pet-food"));
    // The test's clock stands still while she plays, so the full 24 hours are left.
    EXPECT_TRUE(player.Sees("The next one: 24:00:00"));
    CloseScreen();
    EXPECT_TRUE(GameInputManager::IsPlaying());
}

TEST_F(DailyQuest, ComesOnceADayWhateverTheClockSays)
{
    struct Case
    {
        const char* story;
        seconds later;
        bool isPaid;
    };
    // The times add up. After the first prize come 23:59:59, which is too early, and one second
    // more, which makes 24 hours. When the clock goes back by a year the wait starts anew from
    // there: 23 hours are too few, and one more hour pays again.
    const Case cases[] = {
        {"her first day", hours(0), true},
        {"a second too early", hours(24) - seconds(1), false},
        {"the next day", seconds(1), true},
        {"the clock is set back by a year", -hours(24 * 365), false},
        {"less than a day after that", hours(23), false},
        {"a day after that", hours(1), true},
        {"a month later", hours(24 * 30), true},
    };
    std::vector<int> quests;
    for (const auto& [story, later, isPaid] : cases)
    {
        SCOPED_TRACE(story);
        now += later;
        EXPECT_EQ(Claim(), isPaid);
        if (isPaid)
            quests.push_back(Record().activeDailyQuestIdx);
        // Each case ends with a restart, so the time of the last prize must come from the save.
        ComeBack();
    }
    // One for each case that pays.
    ASSERT_EQ(quests.size(), 4);
    EXPECT_EQ(quests[0], 0);
    EXPECT_EQ(std::ranges::adjacent_find(quests), quests.end()) << "the same twice in a row";
}

TEST_F(DailyQuest, IsAnotherOneOnceSomebodyHasAWorryOfHisOwn)
{
    QuestManager& quests = *QuestManager::Instance();
    PopularityRankManager::Instance()->currPopularityLevel = 10;
    struct Case
    {
        const char* who;
        int daily;
        std::function<void()> worryBegins;
    };
    const Case cases[] = {
        {"the small taster", 0, [&] { quests.StartQuest("es-potong-1"); }},
        {"the gate guard", 7, [&] { quests.ClaimCompletedQuest("maling-1"); }},
        {"the kite kid", 3, [&] { quests.ClaimCompletedQuest("Story2-47"); }},
    };
    for (const auto& [who, daily, worryBegins] : cases)
    {
        SCOPED_TRACE(who);
        Record().activeDailyQuestIdx = daily;
        OpenJournal();
        // The quest has to stay as long as nothing has happened, or the check after worryBegins
        // would prove nothing.
        EXPECT_EQ(Record().activeDailyQuestIdx, daily);
        CloseScreen();
        worryBegins();
        OpenJournal();
        EXPECT_NE(Record().activeDailyQuestIdx, daily);
        CloseScreen();
    }
}

TEST_F(DailyQuest, KeepsItsPrizeForWhoeverCannotTakeItNow)
{
    HelpEverybody();
    isOnline = false;
    OpenJournal();
    ClickOnClaim();
    EXPECT_TRUE(player.Sees("Go online to claim this"));
    player.Press("Return");
    Play(0.5f);

    isOnline = true;
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // One chair for each place. The earlier refusal must not have used up the prize, so the claim
    // gets as far as the bag.
    bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount()});
    ClickOnClaim();
    EXPECT_TRUE(player.Sees("Not enough room in your bag"));
    player.Press("Return");
    Play(0.5f);
    EXPECT_EQ(Record().dailyQuestCompleted, 0);

    // Frees one place, and the same prize can be claimed without another help.
    bag.SetItem(0, nullptr, "", ItemSource::System);
    ClickOnClaim();
    EXPECT_EQ(Record().dailyQuestCompleted, 1);
}
}  // namespace
