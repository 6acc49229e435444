#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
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

    void ReadAboutTheNight()
    {
        player.Press("Escape");
        Play(0.2f);
    }

    /// Ahead, and how many metres she gets.
    float Walk(float seconds)
    {
        const glm::vec3 before = PlaceOf("Visitor");
        player.Hold("W");
        Play(seconds);
        player.LetGo("W");
        return glm::distance(PlaceOf("Visitor"), before);
    }
};

TEST_F(Room, APlayerWalksInAndTriesThingsOut)
{
    Play(0.2f);
    EXPECT_TRUE(player.Sees("08:00"));
    EXPECT_TRUE(player.Sees("Sun"));
    EXPECT_GT(Walk(1), 2);
    EXPECT_TRUE(player.Sees("08:01"));

    player.Press("Escape");
    EXPECT_LT(Walk(1), 0.1f);  // the keys are for the panel now
    player.Slide("🌤️ Time of day", 0.9f);
    PlayFrame();
    EXPECT_TRUE(player.Sees("21:36"));
    EXPECT_TRUE(player.Sees("Moon"));
    EXPECT_FALSE(player.Sees("Sun"));
    ReadAboutTheNight();

    player.ClickOn("Drop the ball");
    EXPECT_GT(PlaceOf("Ball").y, 1.5f);
    Play(5);
    EXPECT_LT(PlaceOf("Ball").y, 0.3f);  // on the floor, or on a step of a stand

    player.ClickOn("Go on");
    EXPECT_FALSE(player.Sees("Go on"));
    WalkTo({-3, 0, -5}, 0.5f);
    EXPECT_LT(glm::distance(PlaceOf("Visitor"), glm::vec3(-3, 0, -5)), 0.6f);
}

TEST_F(Room, IsAsItWasLeftWhenTheGameStartsAgain)
{
    Play(0.2f);
    EXPECT_TRUE(player.Sees("0"));
    player.Press("Escape");
    player.ClickOn("Earn Lp 500");
    player.ClickOn("Earn Lp 500");
    player.Slide("🌤️ Time of day", 0.8f);
    ReadAboutTheNight();
    player.Slide("🎵 Music", 0.5f);
    GameWindow::closeRequested.Raise();
    Loop::EndRun();

    LoadScene("Canteen");
    PlayFrame();  // the player never sees anything else
    EXPECT_TRUE(player.Sees("1.000"));
    EXPECT_NEAR(DayNightManager::Instance()->timeOfDay, 0.8f * 24, 0.1f);
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), -30);
}

TEST_F(Room, HearsOtherMusicAtNight)
{
    const auto isHeard = [](const std::string& tune)
    {
        const auto plays = [&](const AudioSource* source) { return source->clip == tune && source->IsPlaying(); };
        return std::ranges::any_of(World::FindAll<AudioSource>(), plays);
    };
    Play(0.2f);
    EXPECT_TRUE(isHeard("Day BGM"));
    player.Press("Escape");
    player.Slide("🌤️ Time of day", 0.8f);
    Play(2.5f);
    EXPECT_TRUE(isHeard("Night BGM"));
    EXPECT_FALSE(isHeard("Day BGM"));
}

TEST_F(Room, AGamepadOpensUsesAndClosesThePanel)
{
    player.Push("Gamepad/Left Stick", {0, 1});
    player.Push("Gamepad/Left Stick", {0, 0});
    EXPECT_TRUE(player.Sees("Try things out"));
    EXPECT_TRUE(player.Sees("Menu"));
    player.Press("Gamepad/Menu");
    player.Press("Gamepad/D-pad Right");
    PlayFrame();
    EXPECT_TRUE(player.Sees("08:30"));
    player.Press("Gamepad/Menu");
    EXPECT_FALSE(player.Sees("Go on"));
    player.Press("Gamepad/Menu");
    EXPECT_TRUE(player.Sees("Go on"));
    player.Press("Gamepad/B");
    EXPECT_FALSE(player.Sees("Go on"));
}
}  // namespace
