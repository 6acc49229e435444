/*
 * Opens the screen of prizes directly and checks what it shows, when it can be left and what
 * happens when the bag is too full. Prizes that come while it is open are added to those already
 * shown. Play has to go on once they are taken.
 */
#include "game/core/GameInputManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/items/RewardData.h"
#include "game/inventory/InventoryManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
// Begins in the canteen, with no prizes on the screen yet.
class Prizes : public PlayedGame
{
protected:
    Prizes()
    {
        LoadScene("Canteen");
        Play(0.5f);
    }
};

TEST_F(Prizes, AreShownUntilThePlayerTakesThem)
{
    GameUIScreensManager& screens = *GameUIScreensManager::Instance();
    screens.OpenRewardScreen({{.type = RewardType::Lp, .amount = 100},
                              {.type = RewardType::Item, .amount = 3, .id = "item-chair"},
                              {.type = RewardType::Crsytal, .amount = 5}});
    Play(1);
    // The second call comes while the first prizes are still appearing. Both sums have to become
    // one, 100 + 50 = 150, and the button has to wait until everything is shown.
    screens.OpenRewardScreen({{.type = RewardType::Lp, .amount = 50}});  // somebody else is quick, too
    EXPECT_FALSE(player.Sees("Take it"));
    Play(3);
    for (const char* prize : {"Lp 150", "5 Crystals", "Wooden Chair", "×3"})
        EXPECT_TRUE(player.Sees(prize)) << prize;

    player.Press("Return");
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Take it"));
    EXPECT_TRUE(GameInputManager::IsPlaying());
}

TEST_F(Prizes, StayBelowTheFilmForWhichThereIsMore)
{
    GameUIScreensManager::Instance()->OpenRewardScreen({{.type = RewardType::Lp, .amount = 100}},
                                                       {{.type = RewardType::Lp, .amount = 50}});
    Play(4);
    PlayerHands twoThumbs;  // in one frame
    // Both buttons are hit at once. Taking must not close the screen under the film, after which
    // the second list is added: 100 + 50 = 150.
    twoThumbs.ClickOn("More");
    twoThumbs.ClickOn("Take it");
    Play(12);
    EXPECT_TRUE(player.Sees("Lp 150"));
    player.ClickOn("Take it");
    Play(0.5f);
    EXPECT_TRUE(GameInputManager::IsPlaying());
}

TEST_F(Prizes, WaitForRoomInTheBag)
{
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // Fills the bag up to the last two chairs.
    bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount() - 2});
    const RewardData money{.type = RewardType::Lp, .amount = 1000}, chairs{RewardType::Item, 2, "item-chair"};
    // Money needs no room and two chairs just fit. In the next line each pair would fit alone, but
    // four chairs do not, so the whole list has to be counted together.
    EXPECT_TRUE(RewardData::HaveRoom({money, chairs}));
    EXPECT_FALSE(RewardData::HaveRoom({chairs, money, chairs}));
    Play(0.5f);
    // Nothing was handed out: the question about room brings up this notice itself.
    EXPECT_TRUE(player.Sees("Not enough room in your bag"));
}
}  // namespace
