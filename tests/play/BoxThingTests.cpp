/*
 * Puts one thing after another on a free spot in the canteen, uses it with E and checks what it
 * says, shows or plays. Put places the thing and the player together, so a test can press E right
 * away. What a thing says is a child object that is switched on for a while. The music must stop
 * both at a second press and when the thing is put away.
 */
#include "game/inventory/PlacedObjectStorage.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// What surprise boxes hold stands in her canteen, and what the market sells.
class BoxThings : public PlayedGame
{
protected:
    BoxThings()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
    }

    SceneObject* Put(const std::string& thing, vec3 place)
    {
        // Turned by 180 degrees to face her, as she stands on its side of smaller z.
        SceneObject* const put = World::Instantiate(*World::GetTemplate("items/" + thing),
                                                    {.parent = PlacedObjectStorage::Instance()->object,
                                                     .position = place,
                                                     .rotation = RotationOf({0, 180, 0})});
        // Her feet stay on the floor however high the thing hangs: the product drops its height.
        // For the clock at (-0.5, 1.2, 2.6) she stands at (-0.5, 0, 0.9) and looks at a height of
        // 1.5.
        StandAt(place * vec3(1, 0, 1) + vec3(0, 0, -1.7f), place + vec3(0, 0.3f, 0));
        return put;
    }

    static constexpr vec3 freePlace{-0.5f, 0, 2.6f};
};

TEST_F(BoxThings, HaveSomethingToSayWhenTheyAreUsed)
{
    const struct
    {
        const char *thing, *prompt;
        // Above the floor; things that leave it out stand on the ground.
        float height = 0;
    } cases[] = {{"Cactus", "Hug it"},
                 {"CuckooClock", "Wake the bird", 1.2f},
                 {"GumballMachine", "Turn the handle"},
                 {"Telescope", "Look through it"},
                 {"SnowGlobe", "Shake it"},
                 {"Arcade", "Play a round"},
                 {"Fountain", "Take a sip"},
                 {"GoldenDuck", "Press it"},
                 {"CrystalTree", "Say “Ooh”"},
                 {"GoldenCart", "Ring for soup"},
                 {"Rocket", "Launch it"},
                 {"RobotStatue", "Salute"},
                 {"MoonLamp", "Say good night"},
                 {"GiantCup", "Taste it"},
                 {"StoneCat", "Stroke it"},
                 {"StoneNoodles", "Sniff at it"},
                 {"StoneStar", "Make a wish"},
                 {"JarHome", "Knock"},
                 {"JarDragon", "Cheer him on"}};
    for (const auto& [thing, prompt, height] : cases)
    {
        SCOPED_TRACE(thing);
        SceneObject* const put = Put(thing, freePlace + vec3(0, height, 0));
        // The prompt is checked before E, so a thing that cannot be used is told apart from one
        // that stays silent.
        EXPECT_TRUE(player.Sees(prompt));
        player.Press("E");
        Play(0.5f);
        EXPECT_TRUE(put->FindChild("Saying")->IsActive());
        // The next thing takes the same spot, so this one has to be gone by then; the extra frame
        // lets the removal take effect.
        World::Destroy(put);
        PlayFrame();
    }
}

TEST_F(BoxThings, GrandmaThinksOfSomethingElseWheneverShePhones)
{
    const SceneObject& words = *Put("AntiquePhone", freePlace)->FindChild("Saying/Words");
    // After the third sentence the first one returns, so the fourth call expects "1" again.
    for (const char* sentence : {"1", "2", "3", "1"})
    {
        player.Press("E");
        Play(2.5f);
        EXPECT_TRUE(words.IsActive());
        // Exactly one sentence may be switched on. Each child is asked for its own state, whatever
        // that of its parent.
        for (const auto& each : words.GetChildren())
            EXPECT_EQ(each->IsActiveSelf(), each->name == sentence) << each->name;
        // The words are still there 2.5 s after the press and gone after 5.5 s, which also leaves
        // the phone ready for the next call.
        Play(3);
        EXPECT_FALSE(words.IsActive());
    }
}

TEST_F(BoxThings, PlayMusicUntilSomebodyHasEnoughOfIt)
{
    const vec3 lid = freePlace + vec3(0, 0.2f, 0);
    Put("Gramophone", freePlace);

    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Hears("Gramophone"));
    player.Press("E");
    Play(0.5f);
    EXPECT_FALSE(player.Hears("Gramophone"));
    Play(1);

    player.Press("E");
    Play(0.5f);
    EXPECT_TRUE(player.Hears("Gramophone"));
    // Her gaze goes to the lower part of the gramophone, 0.2 above the floor, to take it up.
    LookAt(lid);
    player.Press("Mouse/Right");
    Play(0.5f);
    // She must really hold it first, else the silence below would prove nothing about putting it
    // away.
    EXPECT_TRUE(HoldsSomething());
    player.Press("2");  // it goes into a pocket
    Play(0.5f);
    // It was still playing when she took it, and nobody pressed E again: putting it away alone
    // ends the music.
    EXPECT_FALSE(player.Hears("Gramophone"));
}
}  // namespace
