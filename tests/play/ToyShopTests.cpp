/*
 * Plays the toy shop from its closed shutter to the first upgrades. The fixture puts the player
 * within reach of the shop, so the helpers only turn her head and press a key. Open raises the
 * quest event itself instead of playing the story that leads to it. The second test then follows
 * the tickets: earned, collected, spent on a toy, and still waiting after a restart.
 */
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/world/Waypoint.h"
#include "tests/PlayerHands.h"

namespace
{
/// The player stands before the toy shop.
class ToyShop : public PlayedGame
{
protected:
    ToyShop() { ComeIn(); }

    // Also called after StartAgain, which is why it is not part of the constructor.
    void ComeIn()
    {
        LoadScene("Street");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        PlayerScript::Instance()->TeleportPlayer({6.6f, 0.8f, 0}, {}, /*applyRotation*/ false, /*snapToGround*/ true);
        LookAt({9, 1.2f, 0});
        Play(1);
    }
    void Open()
    {
        QuestManager::Instance()->OnQuestOver.Raise("mainan-10");
        Play(1);
        EXPECT_TRUE(player.Sees("The toy shop is open! Its toys earn you tickets while you play elsewhere."));
        // The message has to be dismissed before the shop can be used.
        player.Press("Return");
        player.Press("Return");
        Play(0.5f);
    }
    // Hides the Use of the base class, which takes a place and a prompt. This one does not walk,
    // so the thing has to be within reach of the spot chosen in ComeIn.
    void Use(const std::string& thing)
    {
        LookAt(World::FindObject(thing)->GetPosition());
        Play(0.2f);
        player.Press("E");
        Play(0.5f);
    }

    static bool IsThere(const std::string& thing) { return World::FindObject(thing)->IsActive(); }
    static float GetTickets() { return GameManager::Instance()->GetCurrency(CurrencyType::Ticket); }
};

TEST_F(ToyShop, OpensBeforeHerEyes)
{
    const auto& stopPoint = *World::FindObject("Before the shelf")->GetComponent<Ombrith::Waypoint>();
    // While the shop is closed, nobody is to stop before its shelf; opening it clears the flag.
    EXPECT_TRUE(stopPoint.isSkipIdlePos);
    EXPECT_TRUE(IsThere("Toy shop/Closed"));
    player.Press("E");
    Play(0.3f);
    EXPECT_FALSE(player.Sees("Toy Shop"));
    EXPECT_TRUE(IsThere("Shutter/Saying"));

    Open();
    EXPECT_FALSE(stopPoint.isSkipIdlePos);
    EXPECT_FALSE(IsThere("Toy shop/Closed"));
    EXPECT_TRUE(IsThere("Tops/Tier 1"));
    EXPECT_TRUE(IsThere("Cars/Parcel"));
}

TEST_F(ToyShop, GrowsByTheTicketsThatItEarns)
{
    Open();
    Play(5);
    Use("Till/Collect");
    const float collected = GetTickets();
    EXPECT_GE(collected, 10);
    EXPECT_LE(collected, 20);
    // A second try right after the first must neither pay again nor take anything away.
    player.Press("E");
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Nothing to collect yet"));
    EXPECT_EQ(GetTickets(), collected);
    Play(4);

    Use("Shelf/Look");
    // One level below what the water squirter needs, so its lock has to show.
    PopularityRankManager::Instance()->currPopularityLevel = 10;
    player.ClickOn("Water squirter");
    PlayFrame();
    EXPECT_TRUE(player.Sees("🔒 Needs canteen level 11  🎟️ 4.000"));
    player.ClickOn("Race car");
    PlayFrame();
    player.ClickOn("Upgrade");
    Play(0.3f);
    // The few tickets collected so far do not pay for the race car, so no offer to buy may appear.
    EXPECT_TRUE(player.Sees("Tickets or level too low"));
    EXPECT_FALSE(player.Sees("Buy it"));

    GameManager::Instance()->SetCurrency(CurrencyType::Ticket, 6000);
    // The same purchase, now by gamepad and with enough tickets: 6000 less the price of 2000
    // leaves 4000.
    for (const char* button : {"A", "D-pad Right", "A"})
    {
        player.Press("Gamepad/" + std::string(button));
        Play(0.3f);
    }
    EXPECT_EQ(GetTickets(), 4000);
    player.Press("Escape");
    Play(10);
    EXPECT_FALSE(IsThere("Cars/Parcel"));
    EXPECT_TRUE(IsThere("Cars/Tier 1"));

    const auto findWaiting = [] { return ToyShopDataManager::Instance()->GetMoney(); };
    // Saved before the waiting tickets are read, so the number belongs to the state that
    // StartAgain will load.
    OfflineDataManager::Instance()->SaveAllData();
    const float waiting = findWaiting();
    EXPECT_GE(waiting, 30);
    StartAgain();
    ComeIn();
    EXPECT_TRUE(IsThere("Cars/Tier 1"));
    EXPECT_EQ(GetTickets(), 4000);
    // The toys go on earning while the scene is entered again, so a few tickets more are fine.
    EXPECT_NEAR(findWaiting(), waiting, 12);
}
}  // namespace
