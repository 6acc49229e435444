/*
 * The tests look at the money display as the player sees it: how an amount counts up to its new
 * value, and which kinds of currency are shown at which moment. Lp is there from the start,
 * crystals appear while something nearby asks for them, and tickets depend on a flag in the save.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/interaction/OnTriggerPayMoney.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
class Money : public PlayedGame
{
protected:
    Money()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        PlayFrame();
    }
};

TEST_F(Money, IsCountedWhenItChanges)
{
    EXPECT_TRUE(player.Sees("0"));
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 2500000);
    Play(0.2f);
    // After 0.2 seconds the number is on its way, so neither the old nor the new amount is shown;
    // by 0.44 it has arrived.
    EXPECT_FALSE(player.Sees("0"));
    EXPECT_FALSE(player.Sees("2.500.000"));
    Play(0.24f);
    EXPECT_TRUE(player.Sees("2.500.000"));
}

TEST_F(Money, OfOtherKindsIsShownWhereItIsAskedFor)
{
    AddStillPlayer();
    SceneObject* const fee = World::AddObject("Fee");
    fee->layer = Layer::Prompt;
    fee->SetPosition({0, 0, 2});
    fee->AddComponent<BoxCollider>()->isTrigger = true;
    auto* const payment = fee->AddComponent<OnTriggerPayMoney>();
    payment->type = CurrencyType::Crystal;
    payment->valueNeeded = 3;
    // A moment has to pass before the player notices the fee in front of her, and again before its
    // absence hides the crystals.
    Play(0.2f);
    EXPECT_TRUE(player.Sees("Crystals"));
    EXPECT_FALSE(player.Sees("Tickets"));
    fee->SetActive(false);
    Play(0.2f);
    EXPECT_FALSE(player.Sees("Crystals"));
}

TEST_F(Money, IncludesTicketsOnceTheToyShopIsOpen)
{
    SceneObject* const shop = World::AddObject("Shop");
    shop->AddComponent<Canvas>();
    World::Instantiate(*World::GetTemplate("ui/Wallet"), {.parent = shop});
    for (const bool isToyShopUnlocked : {false, true})
    {
        OfflineDataManager::Instance()->isToyShopUnlocked = isToyShopUnlocked;
        // Switching the shop off and on is how it opens for the player, and the wallet must then
        // go by the current flag.
        shop->SetActive(false);
        shop->SetActive(true);
        PlayFrame();
        EXPECT_EQ(player.Sees("Tickets"), isToyShopUnlocked);
    }
}
}  // namespace
