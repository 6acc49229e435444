#include "game/extensions/toyshop/ToyShopDataManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

namespace
{
/// What the toy shop of a player earns, as her record has it.
class ToyTickets : public GameTest
{
protected:
    ToyTickets()
    {
        OfflineDataManager::Instance();
        PlayFrame();  // in which it reads what is saved
    }

    ToyShopDataManager& shop = *ToyShopDataManager::Instance();
    OfflineDataManager& record = *OfflineDataManager::Instance();
};

TEST_F(ToyTickets, ComeEachSecondFromAllOpenStandsUntilTheTillIsFull)
{
    const struct
    {
        std::vector<ToyShopStandSaveData> stands;
        float waiting, tickets;
    } cases[] = {{{}, 0, 0},
                 {{{"Beyblade", 0}}, 0, 20},
                 {{{"Beyblade", 2}, {"Tamiya", -1}, {"Yoyo", 1}}, 7, 107},
                 {{{"Beyblade", 9}}, 0, 60},  // better than it can be
                 {{{"Hula hoop", 2}}, 0, 0},  // of another version of the game
                 {{{"Beyblade", 0}}, 29'985, 30'000}};
    record.isToyShopUnlocked = true;
    for (const auto& [stands, waiting, tickets] : cases)
    {
        SCOPED_TRACE(tickets);
        record.toyShopStandDataList = stands;
        record.foodVendorList = {{.vendorID = "ToyShop", .currMoney = waiting}};
        Play(10);
        EXPECT_FLOAT_EQ(shop.GetMoney(), tickets);
    }
}

TEST_F(ToyTickets, BelongToOnePlayer)
{
    record.isToyShopUnlocked = true;
    shop.UpgradeStand(ToyStandId::Lego);
    Play(2.1f);
    EXPECT_FLOAT_EQ(shop.GetMoney(), 4);
    record.ResetAllData(/*save*/ false);
    Play(2);
    EXPECT_FLOAT_EQ(shop.GetMoney(), 0);
    EXPECT_FALSE(shop.GetStand(ToyStandId::Lego).IsUnlocked());
}
}  // namespace
