/*
 * Plays parts of a story that is set mostly in the city, each test starting from the quest before
 * its part by declaring that one played. The tests walk, ask, wait or look away as the quests
 * demand, and check that these are over. The last one sets the clock by hand to see how the
 * evening party comes and goes. What has been played must be declared before the scene is loaded.
 */
#include "game/core/GameInputManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The whole city says that the player's soup is made of socks.
class Soup : public PlayedGame
{
protected:
    // Common ground of all tests here; each but the first adds a later quest of its own.
    Soup()
    {
        HavePlayed("Story3-32");
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
    }
    void ComeIn()
    {
        LoadScene("City");
        Play(0.5f);
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    /// From the ground beside it.
    void UseFrom(vec3 side, const std::string& thing, const std::string& prompt)
    {
        // Only x and z of side move her feet, which stay at height 0. Its y moves the point she
        // looks at: -0.5 aims half a unit below the origin of the thing.
        SCOPED_TRACE(thing);
        const vec3 place = PlaceOf(thing);
        StandAt({place.x + side.x, 0, place.z + side.z}, place + vec3(0, side.y, 0));
        TakePicture("thing");
        Use(place + vec3(0, side.y, 0), prompt);
        Play(0.3f);
    }
};

TEST_F(Soup, IsWhatNobodyWantsToQueueBehindHerFor)
{
    ComeIn();
    TalkTo("Story4/Everybody/guru");
    // The end of the queue is looked up anew in each pass, as it may have moved. After 20 passes
    // of half a second the loop gives up, and the check below fails.
    for (int seconds = 0; seconds < 20 && IsThere("End of the queue"); ++seconds)
    {
        const vec3 end = PlaceOf("End of the queue");
        StandAt({end.x, 0, end.z}, end - vec3(2, 0, 0));
        Play(0.5f);
        TakePicture("queue");
    }
    TalkTo("Story4/Everybody/guru");
    EXPECT_TRUE(IsOver("Story4-1"));
}

TEST_F(Soup, IsASecretSoEverybodyKnowsIt)
{
    HavePlayed("Story4-1");
    ComeIn();
    TalkTo("Story4/Everybody/warga");
    UseFrom({1.2f, -0.5f, 0.8f}, "What people say/First", "Ask");
    // The first rumour was heard before she left, so it must be gone, while the other two are
    // still to be asked for.
    LeaveAndComeBack();
    EXPECT_FALSE(IsThere("What people say/First"));
    UseFrom({-1.2f, -0.5f, -0.5f}, "What people say/Second", "Ask");
    UseFrom({1.4f, -0.5f, 0}, "What people say/Third", "Ask");
    TalkTo("Story4/Everybody/tukang-cukur");
    EXPECT_TRUE(IsOver("Story4-7"));
}

TEST_F(Soup, BoilsWhenNobodyLooks)
{
    HavePlayed("Story4-7");
    ComeIn();
    TalkTo("Story4/Everybody/sarah");
    UseFrom({0.3f, 0, -1.2f}, "On the lamppost", "Peel off");
    // This key does not rid her of it. It stays on her hand until it is washed off.
    player.Press("G");
    EXPECT_TRUE(IsThere("On her hand"));
    UseFrom({-2.15f, 0, -2.15f}, "Fountain water", "Wash it off");  // as near as she gets
    Listen();
    EXPECT_TRUE(IsOver("Story4-9"));

    TalkTo("Story4/Everybody/talik");
    const vec3 pot = PlaceOf("Shy pot") + vec3(0, 0.6f, 0);
    StandAt({3, 0, -7.4f}, pot);
    // Eleven seconds of looking at the pot bring nothing. The time that counts is spent looking
    // elsewhere: 5 seconds, a glance back, then 6 more.
    Play(11);
    EXPECT_FALSE(IsOver("Story4-12"));
    LookAt({3, 3, -14});
    Play(5);
    LookAt(pot);
    TakePicture("sky");
    LookAt({3, 3, -14});
    Play(6);
    Listen();
    EXPECT_TRUE(IsOver("Story4-12"));
}

TEST_F(Soup, WasPutAboutBySomebodyWhoIsStuck)
{
    HavePlayed("Story4-22");
    ComeIn();
    // Each pull uses another object, and the 2.6 seconds give the next one time to take its place.
    for (const char* helpers : {"Alone", "With Rabas", "With Talik", "With everybody"})
    {
        UseFrom({1.5f, 0, -0.4f}, std::string("His sleeve/") + helpers, "Pull!");
        Play(2.6f);
        TakePicture("pull");
    }
    Listen();
    EXPECT_TRUE(IsOver("Story4-25"));
}

TEST_F(Soup, IsEnoughForEverybody)
{
    HavePlayed("Story4-36");
    LoadScene("Warnet");
    Play(0.5f);
    StandAt({-2.7f, 0, -0.8f}, PlaceOf("Everybody/lases") + vec3(0, 0.9f, 0));
    Use(PlaceOf("Everybody/lases") + vec3(0, 0.9f, 0), "Talk");
    Listen();
    UseFrom({1.2f, 0, 0.3f}, "Free computer", "Sit down");
    Listen();

    ArriveIn("City");
    StandAt({-0.2f, 0, -9.5f}, {0, 0.8f, -5});
    // The party must not be there on arrival; it comes once she has walked towards it.
    EXPECT_FALSE(IsThere("Party"));
    TakePicture("nobody");
    player.Hold("W");
    Play(2);
    player.LetGo("W");
    Listen();
    EXPECT_TRUE(IsOver("Story4-39"));
    EXPECT_TRUE(IsThere("Party"));
    Play(2);
    player.Press("Return");
    Play(7);
    TakePicture("party");
}

TEST_F(Soup, WaitsEachEveningUntilEverybodyHasFinishedTheirSentence)
{
    HavePlayed("Story2-47");
    HavePlayed("Story4-39");
    // Counted as shown already, so that this pop-up does not come between her and the evening.
    OfflineDataManager::Instance()->oneTimePopUpShown.push_back(static_cast<int>(OneTimePopUpType::AfterSchool));
    ComeIn();
    DayNightManager& clock = *DayNightManager::Instance();
    // Just before the evening, so that it falls into the conversation. Four seconds later she must
    // still be in it, and the party is expected only after she has heard it out.
    clock.timeOfDay = 17.96f;
    Greet("mini-photos/sarah");
    Play(4);
    EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
    HearOut();
    Play(3);
    EXPECT_TRUE(IsThere("Party"));

    clock.timeOfDay = 5.99f;
    Play(4);
    EXPECT_FALSE(IsThere("Party"));
    TalkTo("mini-photos/sarah");

    // She goes to the party, too: whoever sees her leave does so in the dark.
    const vec3 sarah = PlaceOf("mini-photos/sarah") + vec3(0, 1, 0), market(18, 1, 9);
    // Two cases: in the first she stands 1.7 from Sarah and watches her, and the screen has to go
    // dark; in the second she looks at the market, and it must not.
    for (const auto& [feet, seen, isDark] :
         {std::tuple(sarah - vec3(0, 1, 1.7f), sarah, true), {vec3(15, 0, 8), market, false}})
    {
        SCOPED_TRACE(isDark);
        StandAt(feet, seen);
        clock.timeOfDay = 17.99f;
        bool wasDark = false;
        // Goes frame by frame, because the dark may be over before the party is seen. One frame
        // without play is enough to set wasDark.
        for (int frame = 0; frame < 100 && !IsThere("Party"); ++frame)
        {
            PlayFrame();
            wasDark |= !GameInputManager::IsPlaying();
        }
        EXPECT_TRUE(IsThere("Party"));
        EXPECT_EQ(wasDark, isDark);
        Play(2);
        // Back to the morning, so that the party is gone before the next case. Otherwise its loop
        // would end before the first frame.
        clock.timeOfDay = 5.99f;
        Play(4);
    }
}
}  // namespace
