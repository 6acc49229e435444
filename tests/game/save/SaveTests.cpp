#include "game/core/GameManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

namespace
{
using Saves = GameTest;

TEST_F(Saves, BringTheMoneyIntoTheNextRun)
{
    LoadScene("Canteen");
    Play(0.1f);
    GameManager::Instance()->AddCurrency(CurrencyType::Lp, 1500);
    Loop::EndRun();

    LoadScene("Canteen");
    Play(0.1f);
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 1500);
}
}  // namespace
