/*
 * Checks how long the player's buffs last and what they change. Buffs start through the manager or
 * through a lunch, which gives two at once. The tests play to just before and just after the
 * moment when a buff should start or end, and read walking speed, punch and timer on the player
 * herself.
 */
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/MakanSiangGratisBuffScript.h"
#include "game/interaction/buffs/PlayerBuffManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
class Buffs : public PlayedGame
{
protected:
    Buffs()
    {
        World::Instantiate(*World::GetTemplate("PlayableScene"));
        AddStillPlayer();
        PlayFrame();
    }
    static PlayerBuffManager& Manager() { return *PlayerScript::Instance()->playerBuffManager; }
    static float GetTimeLeft(PlayerBuffType type) { return Manager().GetBuffScript(type)->timer; }
};

TEST_F(Buffs, MakeHerFasterUntilTheirTimeIsOver)
{
    // A new drink replaces the time left instead of adding to it: 20 and then 5 leaves 5, and four
    // times 3 leaves 3. A duration of 0 stands for the usual 180.
    const struct
    {
        const char* what;
        std::vector<float> drinks;  // one a second
        float timeLeft;
    } cases[] = {{"as long as usual", {0}, 180},
                 {"as long as asked", {5}, 5},
                 {"a longer one", {5, 20}, 20},
                 {"a shorter one counts, too", {20, 5}, 5},
                 {"many", {3, 3, 3, 3}, 3}};
    const auto& legs = *PlayerScript::Instance()->playerMovementScript->controller;
    // Taken before the first drink, so a speed-up that piled up or was not fully taken back would
    // show in a later case.
    const float walkSpeed = legs.walkSpeed, sprintSpeed = legs.sprintSpeed;
    for (const auto& [what, drinks, timeLeft] : cases)
    {
        SCOPED_TRACE(what);
        for (const float duration : drinks)
        {
            // Time passes before a drink and not after it, so the last one's timer is still full
            // when it is read.
            Play(1);
            Manager().ActivateBuff(PlayerBuffType::MoveSpeed, duration);
        }
        EXPECT_FLOAT_EQ(GetTimeLeft(PlayerBuffType::MoveSpeed), timeLeft);
        // Stops a tenth before the end, and the next step ends a tenth after it. Even after four
        // drinks the factor is 1.25 once.
        Play(timeLeft - 0.1f);
        EXPECT_FLOAT_EQ(legs.walkSpeed, walkSpeed * 1.25f);
        EXPECT_FLOAT_EQ(legs.sprintSpeed, sprintSpeed * 1.25f);
        Play(0.2f);
        EXPECT_FLOAT_EQ(legs.walkSpeed, walkSpeed);
        EXPECT_FLOAT_EQ(legs.sprintSpeed, sprintSpeed);
    }
}

TEST_F(Buffs, StrongPunchesNeedCleanHandsUnlessTheyComeWithALunch)
{
    const auto& fist = *PlayerScript::Instance()->playerPunchScript;
    MakanSiangGratisBuffScript& lunch = *World::AddObject("Meal")->AddComponent<MakanSiangGratisBuffScript>();
    // The second day shows that the first has left nothing behind.
    for (int day = 0; day < 2; ++day)
    {
        Manager().ActivateBuff(PlayerBuffType::OneHitPunch);
        // Started by itself, the strong punch comes after 3 seconds: not at 2.9, but at 3.1.
        Play(2.9f);
        EXPECT_FALSE(fist.is1HitPunch);
        Play(0.2f);
        EXPECT_TRUE(fist.is1HitPunch);

        // Sets both timers to 30, whatever was left of the buff before.
        lunch.ActivateBuff();
        EXPECT_FLOAT_EQ(GetTimeLeft(PlayerBuffType::OneHitPunch), 30);
        EXPECT_FLOAT_EQ(GetTimeLeft(PlayerBuffType::MoveSpeed), 30);
        Play(29);
        EXPECT_TRUE(fist.is1HitPunch);
        Play(1.1f);
        EXPECT_FALSE(fist.is1HitPunch);
        // No time passes before the check, as a lunch needs no wait.
        lunch.ActivateBuff();
        EXPECT_TRUE(fist.is1HitPunch);
        // Outlasts the lunch's 30 seconds, or the next day would begin with a strong punch.
        Play(31);
    }
}
}  // namespace
