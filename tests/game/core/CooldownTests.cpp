/*
 * Checks that a cooldown runs from its start for its full time, also through a change of scene, a
 * new run and the loss of its manager. No duration is written down here: a test starts "fishing",
 * reads what remains and compares later readings with it.
 */
#include "game/core/CooldownManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

namespace
{
class Cooldowns : public GameTest
{
protected:
    static CooldownManager& Manager() { return *CooldownManager::Instance(); }
    static float FishingRemains() { return Manager().GetRemainingCooldown("fishing"); }

    void EnterCanteen()
    {
        LoadScene("Canteen");
        Play(0.1f);
    }
};

TEST_F(Cooldowns, BeginWithUseAndEndAfterTheirTime)
{
    // With nothing loaded, a known cooldown counts as done.
    Manager().LoadCooldowns({});
    EXPECT_TRUE(Manager().IsCooldownDone("fishing"));

    Manager().StartCooldown("fishing");
    const float duration = FishingRemains();
    Play(duration - 1);
    EXPECT_FALSE(Manager().IsCooldownDone("fishing"));
    Play(1.1f);
    EXPECT_TRUE(Manager().IsCooldownDone("fishing"));

    // An unknown name is not done either, and -1 tells it from one that has run out.
    EXPECT_FALSE(Manager().IsCooldownDone("sleeping"));
    EXPECT_EQ(Manager().GetRemainingCooldown("sleeping"), -1);
}

TEST_F(Cooldowns, GoOnInTheNextSceneAndInTheNextRun)
{
    EnterCanteen();
    Manager().StartCooldown("fishing");
    const float duration = FishingRemains();
    Play(5);
    EnterCanteen();
    // The tolerance makes room for the time that EnterCanteen plays.
    EXPECT_NEAR(FishingRemains(), duration - 5, 0.6f);

    OfflineDataManager::Instance()->SaveAllData();
    Loop::EndRun();
    EnterCanteen();
    EXPECT_NEAR(FishingRemains(), duration - 5, 1.1f);
}

TEST_F(Cooldowns, GoOnInAManagerThatComesLate)
{
    EnterCanteen();
    Manager().StartCooldown("fishing");
    OfflineDataManager::Instance()->SaveAllData();
    const float duration = FishingRemains();
    // After this the next call of Manager() gets a new manager, which must take up the saved
    // cooldown by itself.
    World::Destroy(Manager().object);
    PlayFrame();
    EXPECT_TRUE(Manager().IsCooldownDone("treasure-hunt"));
    Play(5);
    EXPECT_NEAR(FishingRemains(), duration - 5, 1.1f);
}
}  // namespace
