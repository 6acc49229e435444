/*
 * Plays a visit to the canteen by way of keys, mouse, gamepad and touch, and judges it by the
 * texts on the screen, by positions, by what is heard and by the game's clock. The fixture loads
 * the canteen, and a test then plays a moment before it does anything. Time of day, money, music
 * and language are changed in the panel "Try things out", which is reached through the break menu.
 * One test closes the game and starts it again to see what was kept.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Body.h"
#include "engine/platform/GameWindow.h"
#include "game/core/clock/DayNightManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

namespace
{
class Room : public PlayedGame
{
protected:
    Room() { LoadScene("Canteen"); }

    static glm::vec3 PlaceOf(const std::string& name) { return World::FindObject(name)->GetPosition(); }

    // Wanted after the slider has moved the clock into the evening: Escape closes the text that
    // comes up then, so that the next click reaches the panel.
    void ReadAboutTheNight()
    {
        player.Press("Escape");
        Play(0.2f);
    }

    /// Ahead, and how many metres she gets.
    float Walk(float seconds)
    {
        // The result is the straight line from start to end. If she slides along an obstacle, it
        // is shorter than the way she went.
        const glm::vec3 before = PlaceOf("Player");
        player.Hold("W");
        Play(seconds);
        player.LetGo("W");
        return glm::distance(PlaceOf("Player"), before);
    }

    void TryThingsOut()
    {
        // Escape opens the break menu, which has the button. The panel is still open when this
        // returns.
        player.Press("Escape");
        player.ClickOn("Try things out");
        Play(0.2f);
    }
};

TEST_F(Room, APlayerWalksInAndTriesThingsOut)
{
    Play(0.6f);
    EXPECT_TRUE(player.Sees("08:00"));
    EXPECT_TRUE(player.Sees("Sun"));
    EXPECT_GT(Walk(1), 2);
    EXPECT_TRUE(player.Sees("08:01"));

    TryThingsOut();
    EXPECT_LT(Walk(1), 0.1f);  // the keys are for the panel now
    player.Slide("🌤️ Time of day", 0.9f);
    ReadAboutTheNight();
    player.ClickOn("Drop a ball");
    // The ball is taken to be the last body in the list, so it has to be looked up right after the
    // click, before another body is made.
    const SceneObject& ball = *World::FindAll<Body>().back()->object;
    EXPECT_GT(ball.GetPosition().y, 1.5f);
    Play(5);
    EXPECT_LT(ball.GetPosition().y, 0.3f);  // on the floor, or on a step of a stand

    player.ClickOn("Go on");
    Play(0.2f);
    // The slider at 0.9 means 0.9 * 24 = 21.6, which is 21:36. The five seconds of the falling
    // ball add about five minutes, so the clock runs on while the panel is open.
    EXPECT_TRUE(player.Sees("21:41"));
    EXPECT_TRUE(player.Sees("Moon"));
    EXPECT_FALSE(player.Sees("Sun"));
    EXPECT_FALSE(player.Sees("Go on"));
    WalkTo({-3, 0, -5}, 0.5f);
}

TEST_F(Room, IsAsItWasLeftWhenTheGameStartsAgain)
{
    Play(0.2f);
    EXPECT_TRUE(player.Sees("0"));
    TryThingsOut();
    player.ClickOn("Earn Lp 500");
    player.ClickOn("Earn Lp 500");
    Play(0.1f);
    EXPECT_TRUE(player.Sees("Lp500"));
    player.Slide("🌤️ Time of day", 0.8f);
    ReadAboutTheNight();
    player.Slide("🎵 Music", 0.5f);
    // The window is asked to close as if the player had done it. Nothing is saved by hand here, so
    // the game has to do that itself before the run ends.
    GameWindow::closeRequested.Raise();
    Loop::EndRun();

    LoadScene("Canteen");
    PlayFrame();  // the player never sees anything else
    // Twice 500 makes 1000, shown with a dot for the thousands.
    EXPECT_TRUE(player.Sees("1.000"));
    // The slider at 0.8 means 19.2 o'clock, and 0.1 of an hour allows for the minutes played
    // since.
    EXPECT_NEAR(DayNightManager::Instance()->timeOfDay, 0.8f * 24, 0.1f);
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), -30);
}

TEST_F(Room, HearsOtherMusicAtNight)
{
    const auto isHeard = [](const std::string& tune)
    {
        // Looking at the clip alone would not do, because a source can have a clip without playing
        // it.
        const auto plays = [&](const AudioSource* source) { return source->clip == tune && source->IsPlaying(); };
        return std::ranges::any_of(World::FindAll<AudioSource>(), plays);
    };
    Play(0.2f);
    EXPECT_TRUE(isHeard("Day BGM"));
    TryThingsOut();
    player.Slide("🌤️ Time of day", 0.8f);
    Play(2.5f);
    EXPECT_TRUE(isHeard("Night BGM"));
    EXPECT_FALSE(isHeard("Day BGM"));
}

TEST_F(Room, SpeaksAnotherLanguageAtOnce)
{
    PlayFrame();
    TryThingsOut();
    player.ClickOn("English");
    // The keys go to the list of languages opened by the click: Down moves to the next one and
    // Return takes it. The captions have to change without the scene being loaded again.
    player.Press("Down");
    player.Press("Return");
    EXPECT_TRUE(player.Sees("🎵 Musik"));
    EXPECT_FALSE(player.Sees("🎵 Music"));
    player.Press("Escape");
    Play(0.2f);
    player.Press("Escape");
    EXPECT_TRUE(player.Sees("Istirahat"));
}

TEST_F(Room, RestsWhileThePlayerDoes)
{
    Play(0.2f);
    // Each entry pairs a way into the break with a way out of it. The round below needs a running
    // game at its start, so goOn has to leave it running for the next entry.
    const struct
    {
        const char* device;
        std::function<void()> pause, goOn;
    } ways[] = {
        {"keyboard", [&] { player.Press("Escape"); }, [&] { player.Press("Return"); }},
        {"Esc alone", [&] { player.Press("Escape"); }, [&] { player.Press("Escape"); }},
        {"mouse", [&] { player.Press("Escape"); }, [&] { player.ClickOn("Go on"); }},
        {"gamepad", [&] { player.Press("Gamepad/Menu"); }, [&] { player.Press("Gamepad/A"); }},
        {"its Menu alone", [&] { player.Press("Gamepad/Menu"); }, [&] { player.Press("Gamepad/Menu"); }},
        {"finger", [&] { player.TapOn("Pause"); }, [&] { player.TapOn("Go on"); }},
    };
    for (const auto& [device, pause, goOn] : ways)
    {
        SCOPED_TRACE(device);
        const double before = Time::Now();
        pause();
        const double paused = Time::Now();
        EXPECT_LT(paused - before, 0.1);
        Play(1);
        EXPECT_TRUE(player.Sees("Break time"));
        // Compared exactly: during the break the game's time must not move at all, although a
        // second is played.
        EXPECT_EQ(Time::Now(), paused);
        goOn();
        Play(0.5f);
        EXPECT_FALSE(player.Sees("Break time"));
        // Half a second is played after the break, and 0.4 is asked for, which leaves a little for
        // the break to end.
        EXPECT_GT(Time::Now(), paused + 0.4);
    }
}
}  // namespace
