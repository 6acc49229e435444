/*
 * Walks through the whole world with mouse and keyboard, using each scene's own exits, and returns
 * to the menu and into the game again. On the way it changes money, music volume and the hour, and
 * the last lines check that all three survive leaving. The route has to follow exits that exist in
 * the scene where the player stands at that moment.
 */
#include "engine/audio/Audio.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The whole world on foot, from place to place as their exits lead.
class Town : public PlayedGame
{
protected:
    Town()
    {
        LoadScene("MainMenu");
        Play(2);
        player.ClickOn("OK");  // the language that is offered
        Play(0.3f);
    }

    // Sleeping leads to the next evening or morning: the first call in the test ends at 18, the
    // second at 6.
    void Sleep()
    {
        const vec3 bed = World::FindObject("Bed")->GetPosition();
        GoTo(bed + vec3(1.3f, 0, -0.6f));
        Use(bed + vec3(0, 0.4f, 0), "Go to sleep");
        Play(3.5f);  // with the lesson or the greeting that follows
    }

    static float GetHour() { return DayNightManager::Instance()->timeOfDay; }
};

TEST_F(Town, IsWalkedFromTheMenuThroughEveryExitAndBack)
{
    player.ClickOn("Play");
    ArriveIn("Canteen");
    // An amount that is looked for on the screen after the return.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 70);
    player.Press("Escape");
    player.ClickOn("Settings");
    Play(0.3f);
    // The middle of the slider has to come out as -30 decibels at the end.
    player.Slide("Music", 0.5f);
    player.Press("Escape");
    Play(0.1f);
    player.Press("Escape");
    Play(0.3f);

    Leave("School Yard", "School");
    Leave("Food Street", "Street");
    Leave("Home Village", "Village");

    Sleep();
    EXPECT_NEAR(GetHour(), 18, 0.1f);
    player.Press("Escape");  // the first evening explains itself
    Play(2);
    EXPECT_TRUE(player.Hears("Night BGM"));
    Sleep();
    player.Press("E");  // still half asleep
    Play(2);
    EXPECT_NEAR(GetHour(), 6, 0.1f);
    const vec3 diary = World::FindObject("Save point")->GetPosition();
    GoTo(diary + vec3(0.9f, 0, -0.5f));
    Use(diary + vec3(0, 0.6f, 0), "Save in the diary");
    Play(2.5f);

    Leave("Food Street", "Street");
    Leave("City Centre", "City");
    Leave("Internet Café", "Warnet");
    Leave("City Centre", "City");
    Leave("School Yard", "School");
    Leave("City Centre", "City");
    Leave("Food Street", "Street");
    Leave("School Yard", "School");
    Leave("The Brelline", "Canteen");

    const float hour = GetHour();
    player.Press("Escape");
    player.ClickOn("Save and leave");
    ArriveIn("MainMenu");
    EXPECT_TRUE(player.Hears("Menu BGM"));
    // The menu was reached from the pause, so time must be running at normal speed again.
    EXPECT_EQ(Time::scale, 1);
    player.ClickOn("Play");
    ArriveIn("Canteen");
    EXPECT_TRUE(player.Sees("70"));
    // The clock runs on while scenes change, hence the wide tolerance.
    EXPECT_NEAR(GetHour(), hour, 0.3f);
    EXPECT_TRUE(player.Hears("Day BGM"));
    EXPECT_FALSE(player.Hears("Menu BGM"));
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), -30);
}
}  // namespace
