/*
 * Plays one long day through the town with a prepared save, then quits and checks that the next
 * start finds everything as it was. The constructor fills the save data, writes it and only then
 * opens the game, so the day starts from that state. The helpers each do one errand and check its
 * effect at once. Their order matters, because some expect exact amounts of money or tickets that
 * later errands change.
 */
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Everything in town is open to the player, and nothing needs to be explained to her any more.
class TownDay : public PlayedGame
{
protected:
    TownDay()
    {
        OfflineDataManager& save = *OfflineDataManager::Instance();
        // Marks each type from 0 up to Respect. A type added behind Respect would not be covered,
        // and its pop-up could get in the way of the day.
        for (int type = 0; type <= static_cast<int>(OneTimePopUpType::Respect); ++type)
            save.oneTimePopUpShown.push_back(type);
        for (const char* quest : {"telor-4", "piscok-8", "cendol-1", "kacang-1", "jasuke-1", "batagor-1", "martabak-1",
                                  "nasgor-1", "mainan-10", "robot-sampah-7", "restocker-10"})
            save.questDataList.push_back({quest, 1, true});
        // The single piece of litter in FeedTheFrogThatEatsLitter has to be enough to make this
        // claimable.
        save.achievementDataList.push_back({"achievement-trash-1", 4, false});
        // Starting with a stock of 1 means that the more than 30 expected later must have been
        // filled up during play.
        save.standsDataList.push_back({.standID = "stand-gorengan", .stockAmount = 1});
        save.trashRobotUpgraded = save.stockRobotUpgraded = true;
        save.stockRobotBatteryDur = 6000;
        // Exactly what the upgrade in MakeTheToysBetter costs, as no ticket may be left after it.
        save.moneyTicket = 3000;
        save.SaveAllData();

        OpenTheGame();
        player.ClickOn("OK");  // the language that is offered
        Play(0.3f);
        GoOnPlaying();
    }

    void OpenTheGame()
    {
        LoadScene("MainMenu");
        Play(2);
    }
    void GoOnPlaying()
    {
        player.ClickOn("Play");
        ArriveIn("Canteen");
    }
    // Ends with a restarted game but no open scene, so OpenTheGame has to follow.
    void Quit()
    {
        player.Press("Escape");
        player.ClickOn("Save and leave");
        ArriveIn("MainMenu");
        StartAgain();
    }

    void FeedTheFrogThatEatsLitter()
    {
        Hold("item-battery");
        UseThing("Litter robot", 1, 0.3f, "Feed it a battery");
        Hold("item-trash");
        player.Press("G");
    }
    void PutOnASong()
    {
        UseThing("Jukebox", 1.2f, 0.8f, "Put on a song");
        Play(1);
        EXPECT_TRUE(player.Hears("Menu BGM"));
    }
    void WatchAFilmForTheStaff()
    {
        UseThing("Plan board", 1.4f, 0.4f, "Study the plan");
        player.ClickOn("Film");
        Play(9);
        player.Press("Escape");
        Play(0.5f);
        EXPECT_GT(StandManager::Instance()->GetStand("gerobak-telur-gulung")->staffRemainingDur, 3500);
    }
    // Expects exactly 1000, so it has to come before any money is collected from vendors.
    void ClaimWhatTheFrogAchieved()
    {
        player.Press("K");
        Play(0.5f);
        player.Press("Return");
        Play(0.5f);
        EXPECT_TRUE(player.Sees("Claimed"));
        player.Press("Escape");
        Play(0.5f);
        EXPECT_EQ(GetMoney(), 1000);
    }
    // The money is read anew for each vendor, so one who pays nothing fails under his own name
    // even if the others paid.
    void CollectFrom(const std::vector<std::string>& vendors)
    {
        for (const std::string& vendor : vendors)
        {
            const float before = GetMoney();
            UseThing("Vendors/" + vendor, 1.5f, 1.1f, "Collect the money");
            EXPECT_GT(GetMoney(), before) << vendor;
        }
    }
    void MakeTheToysBetter()
    {
        UseThing("Toy shop", 1.9f, 1, "Look at the toys");
        player.ClickOn("Upgrade");
        Play(0.3f);
        player.ClickOn("Buy it");
        Play(0.3f);
        player.Press("Escape");
        Play(0.3f);
        // First the 3000 tickets have to be gone, so that what the till gives afterwards is all
        // earned by the toys.
        EXPECT_EQ(GetTickets(), 0);
        UseThing("Till", 1.2f, 0.8f, "Collect the tickets");
        EXPECT_GT(GetTickets(), 50);
    }

    /// In one second.
    float Run()
    {
        // Measures the straight line from start to end, so anything in her way would make the run
        // look slower than it was.
        const vec3 start = World::FindObject("Player")->GetPosition();
        player.Hold("S");
        Play(1);
        player.LetGo("S");
        return glm::distance(start, World::FindObject("Player")->GetPosition());
    }
    // The first run is the measure for the second: if she gets 5 units far without the drink, she
    // has to get more than 6 with it.
    void DrinkAndRun()
    {
        const float way = Run();
        UseThing("Jamu", 1.5f, 0, "Drink bitter jamu");
        EXPECT_GT(Run(), way * 1.2f);
    }

    static int GetStock() { return StandManager::Instance()->GetStand("stand-gorengan")->stockAmount; }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static float GetTickets() { return GameManager::Instance()->GetCurrency(CurrencyType::Ticket); }
};

TEST_F(TownDay, FromTheCanteenThroughAllPlacesIsStillThereTomorrow)
{
    FeedTheFrogThatEatsLitter();
    PutOnASong();
    WatchAFilmForTheStaff();
    ClaimWhatTheFrogAchieved();
    EXPECT_GT(GetStock(), 30);  // the other robot has been busy, too

    Leave("School Yard", "School");
    Leave("Food Street", "Street");
    CollectFrom({"FoodVendor1", "Jasuke", "Sate"});
    MakeTheToysBetter();
    DrinkAndRun();
    Leave("Home Village", "Village");
    UseThing("Fridge", 1.1f, 0.8f, "See what there is");
    Leave("Food Street", "Street");
    CollectFrom({"Piscok", "KacangRebus", "Cendol"});
    Leave("City Centre", "City");
    CollectFrom({"NasiGoreng", "Martabak", "Batagor"});
    Leave("School Yard", "School");
    Leave("The Brelline", "Canteen");

    const OfflineDataManager& today = *OfflineDataManager::Instance();
    // Copied before quitting, because the save data is fetched anew after the restart and the old
    // reference is not used again.
    const float money = GetMoney(), tickets = GetTickets(), battery = today.trashRobotBatteryDur;
    const int stock = GetStock();
    // Bag and hands are added up, so a thing that moves from one to the other overnight does not
    // count as lost.
    const std::size_t things = today.globalBagItemsList.size() + today.handItemsList.size();
    Quit();
    OpenTheGame();
    GoOnPlaying();
    const OfflineDataManager& tomorrow = *OfflineDataManager::Instance();
    EXPECT_EQ(GetMoney(), money);
    EXPECT_EQ(GetTickets(), tickets);
    // Money, tickets and stock have to match exactly, while the battery may differ by up to 10, as
    // the robot has played on since the value was read.
    EXPECT_NEAR(tomorrow.trashRobotBatteryDur, battery, 10);
    EXPECT_EQ(GetStock(), stock);
    EXPECT_EQ(tomorrow.globalBagItemsList.size() + tomorrow.handItemsList.size(), things);
    // The first toy was upgraded once in MakeTheToysBetter.
    EXPECT_EQ(tomorrow.toyShopStandDataList.front().currTier, 1);
    player.Press("K");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Claimed"));
}
}  // namespace
