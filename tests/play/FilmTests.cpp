/*
 * Watches the rewarded films, started either by a click on the plan or directly through the ads
 * manager. A film ends between 7 and 8.5 seconds after its start, and the tests place their checks
 * and key presses around that moment. Wait passes long stretches in a single frame, which keeps
 * the breaks between films cheap.
 */
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GamePause.h"
#include "game/interaction/JukeboxInteractionScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <fmt/format.h>

namespace
{
/// The player has an egg cart, and stands before the plan of her canteen.
class Films : public PlayedGame
{
protected:
    Films()
    {
        // Entered before the scene loads, because GetPaidTime needs the cart's stand to exist.
        OfflineDataManager::Instance()->questDataList.push_back({"telor-4", 1, true});
        ComeIn();
    }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        StandAt({4.4f, 0.8f, 4}, {5.9f, 1.5f, 4});
        player.Press("E");
        Play(0.3f);
    }
    /// In one frame, in which the game stands still.
    static void Wait(float seconds)
    {
        GamePause pause;
        pause.Set(true);
        Loop::RunFrame(seconds);
    }
    // To be called after a film has ended and before the next one is asked for.
    static void WaitForTheNextOne() { Wait(181); }
    static float GetPaidTime() { return StandManager::Instance()->GetStand("gerobak-telur-gulung")->staffRemainingDur; }
};

TEST_F(Films, PayAllStaffWhoeverWatchesToTheEnd)
{
    // The staff must start well below the maximum, or the payment could not be seen.
    EXPECT_LT(GetPaidTime(), 600);
    player.ClickOn("Film");
    Play(7);
    EXPECT_TRUE(player.Sees("Who, us? Miaow."));
    EXPECT_FALSE(player.Hears("Day BGM"));
    EXPECT_LT(GetPaidTime(), 600);
    Play(1.5f);
    // Compared exactly, so no paid time may run off between the payment and this line.
    EXPECT_EQ(GetPaidTime(), StandScript::STAFF_MAXIMUM_DURATION);
    EXPECT_TRUE(player.Sees("The Plan"));
    EXPECT_TRUE(player.Hears("Day BGM"));
    EXPECT_FALSE(player.Sees("Film"));  // until there is a new one

    QuitAndStartAgain();
    ComeIn();
    EXPECT_EQ(GetPaidTime(), StandScript::STAFF_MAXIMUM_DURATION);
}

TEST_F(Films, PayNothingToWhoeverLeaves)
{
    const float paidTime = GetPaidTime();
    player.ClickOn("Film");
    Play(6);
    player.Press("Escape");
    Play(3);
    EXPECT_TRUE(player.Sees("No film, no prize!"));
    // Six seconds of watching earn nothing, and the paid time does not run down meanwhile either.
    EXPECT_EQ(GetPaidTime(), paidTime);

    // The first Escape ended just the film and left the plan open beneath it.
    player.Press("Escape");  // now the plan
    Play(0.3f);
    EXPECT_FALSE(GameUIScreensManager::HasOpenScreen());
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(Films, AnswerOnceHoweverTheyEnd)
{
    const std::function<void()> ends[] = {[this] { Play(9); }, [this] { player.Press("Escape"); },
                                          [this] { LoadScene("School"); }, [] { World::EndRun(); }};
    for (const auto& end : ends)
    {
        // The difference of the two addresses is the index of the ending, 0 to 3.
        SCOPED_TRACE(&end - ends);
        int answers = 0;
        VantrellAdsManager* const ads = VantrellAdsManager::Instance();
        // Both callbacks raise the same counter, so two answers or none fail, whichever of them is
        // called.
        ads->ShowRewarded({ads, [&] { ++answers; }}, {ads, [&] { ++answers; }});
        Play(3);
        EXPECT_EQ(answers, 0);
        end();
        Play(1);
        EXPECT_EQ(answers, 1);
        WaitForTheNextOne();
    }
}

TEST_F(Films, AreNotDisturbedByTheJukebox)
{
    player.Press("Escape");
    World::Find<JukeboxInteractionScript>()->Execute();
    Play(3);
    ASSERT_TRUE(player.Hears("Menu BGM"));
    // 3 seconds have been played and the length less 7 is skipped, which leaves about 4 seconds of
    // song for a film of about 8.
    Wait(Audio::GetLength("Menu BGM") - 7);  // its song ends in the middle
    VantrellAdsManager::Instance()->ShowRewarded({});
    Play(7.5f);
    EXPECT_FALSE(player.Hears("Day BGM"));
    Play(4);
    EXPECT_TRUE(player.Hears("Day BGM"));
}

TEST_F(Films, AreAllPlayedWithoutAFault)
{
    constexpr int films = 6;
    const LogCatcher log;
    for (int film = 0; film < films; ++film)
    {
        VantrellAdsManager::Instance()->ShowRewarded({});
        for (int second = 1; second <= 8; ++second)
        {
            // Seven whole seconds and 0.9 make 7.9, so the eighth picture still shows the film's
            // last moments.
            Play(second == 8 ? 0.9f : 1);
            TakePicture(fmt::format("film-{}-{}", film, second));
        }
        WaitForTheNextOne();
    }
    // Comparing with an empty list, not just its size, prints the caught lines when the test
    // fails.
    EXPECT_EQ(log.lines, std::vector<std::string>());
}
}  // namespace
