/*
 * Tests what a won game pays out: usually tea, sometimes a kite in its place. Make builds a prize
 * with a chosen chance in percent, and the tests count what reaches the bag, what is left lying in
 * the world and what is listed.
 */
#include "engine/data/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/minigames/GamePrize.h"
#include "game/save/SavedRecords.h"
#include "tests/game/ui/popups/WindowTest.h"

namespace
{
/// Somebody wins tea, or now and then a kite.
class GamePrizes : public WindowTest
{
protected:
    static GamePrize Make(int specialChances)
    {
        GamePrize prize;
        FromJson(prize, R"({ "reward": { "itemChances": [{ "item": ["data/items/item-tea.json"] }] },
                             "specialReward": { "itemChances": [{ "item": ["data/items/item-kite.json"] }] },
                             "specialCooldownID": "fishing" })");
        prize.specialReward.chances = specialChances;
        return prize;
    }
    static int Has(const std::string& id) { return InventoryManager::Instance()->globalBag.GetItemStock(id); }
};

TEST_F(GamePrizes, AreSpecialNowAndThenAndNotTwiceInARow)
{
    // The cooldowns are emptied first, as a running one would hold back the kite.
    CooldownManager::Instance()->LoadCooldowns({});
    Make(0).Give(2);
    EXPECT_EQ(Has("item-tea"), 2);
    // At 100 percent the kite is certain, but it is given once although two prizes are asked for.
    // The next call meets the cooldown and pays two teas instead, which makes four with the first
    // two.
    Make(100).Give(2);
    EXPECT_EQ(Has("item-kite"), 1);
    Make(100).Give(2);
    EXPECT_EQ(Has("item-kite"), 1);
    EXPECT_EQ(Has("item-tea"), 4);

    int special = 0;
    for (int game = 0; game < 100; ++game)
    {
        // Each game needs a fresh start: without emptied cooldowns one kite would block the next,
        // and the tea would fill up the bag.
        CooldownManager::Instance()->LoadCooldowns({});
        InventoryManager::Instance()->globalBag.DestroyItem("item-tea", 100);
        const int before = Has("item-kite");
        Make(25).Give();
        special += Has("item-kite") - before;
    }
    // From 15 to 35 kites in 100 games pass, as the draw is random.
    EXPECT_NEAR(special, 25, 10);
}

TEST_F(GamePrizes, ThatFindNoRoomLieBeforeHer)
{
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    bag.SetAmount(3);
    // Three of the five teas fill the bag, and the other two become objects to pick up.
    Make(0).Give(5);
    EXPECT_EQ(Has("item-tea"), 3);
    EXPECT_EQ(PlacedObjectStorage::Instance()->object->GetComponentsInChildren<PickablesScript>().size(), 2);
    Wait();
    EXPECT_TRUE(player.Sees("Your bag is full"));
    EXPECT_TRUE(player.Sees("The prize is lying in front of you"));
}

TEST_F(GamePrizes, AreListedOnceInTheirOrder)
{
    // Both prizes write into one list, and the tea they share must appear once. The list is read
    // when the prizes are gone, so it has to point to items that they do not own.
    std::vector<const BuildItem*> list;
    Make(0).AddTo(list);
    Make(100).AddTo(list);
    ASSERT_EQ(list.size(), 2);
    EXPECT_EQ(list[0]->itemID, "item-tea");
    EXPECT_EQ(list[1]->itemID, "item-kite");
}
}  // namespace
