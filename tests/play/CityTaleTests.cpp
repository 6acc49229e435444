/*
 * Plays two tales of the City scene from their first talk to their last quest: a recipe that sails
 * in the fountain, and a robot who puts boxes to bed. The fixture writes the save and then loads
 * the scene, so both tests start from the same progress. UseFrom puts her in front of a thing
 * before she uses it, and LeaveAndComeBack restarts the game in the middle of a tale to show that
 * it goes on from there.
 */
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// People of the city centre who need somebody to play with.
class CityTales : public PlayedGame
{
protected:
    CityTales()
    {
        HavePlayed("Story1-36");
        HavePlayed("robot-sampah-7");
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        OfflineDataManager::Instance()->SaveAllData();
        ComeIn();
    }

    // The scene is loaded with its people each time, so they are switched off here and not once in
    // the constructor.
    void ComeIn()
    {
        LoadScene("City");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    void UseFrom(vec3 feet, vec3 thing, const std::string& prompt)
    {
        StandAt(feet, thing);
        Play(0.3f);
        TakePicture("prompt");
        Use(thing, prompt);
        Play(0.4f);
    }
    // Throws whatever she holds at that moment, so the pebble or the orange has to be in her hand
    // before.
    void ThrowIn()
    {
        LookAt({-1.4f, 1.2f, 0.5f});
        player.Press("G");
        Play(1.5f);
        TakePicture("wave");
    }
};

TEST_F(CityTales, ARecipeIsChewedAndSetsSail)
{
    TakePicture("square");
    TalkTo("cook-kebab");
    StandAt({4.2f, 0, -1.7f}, World::FindObject("Eaters/Bookworm")->ToWorld({0, 0.8f, 0}));
    Play(1);
    TakePicture("eater");
    Play(2.5f);
    TakePicture("eater");
    UseFrom({-4, 0, -1.5f}, World::FindObject("Full mouth")->GetPosition(), "Still chewing?");
    Listen();
    EXPECT_TRUE(IsOver("kebab-1"));

    UseFrom({-3.8f, 0, 0.6f}, World::FindObject("Harbour/To be thrown")->GetPosition(), "Take a pebble");
    Play(0.7f);
    ThrowIn();
    Hold("item-orange");
    Play(0.7f);
    ThrowIn();
    // The length is taken from the origin of the world.
    EXPECT_GT(glm::length(World::FindObject("Orange")->GetPosition()), 2.4f);  // on the rim again
    // Belongs to the loaded scene, so it must not be used after LeaveAndComeBack.
    const SceneObject& boat = *World::FindObject("Water/Recipe");
    UseFrom({-3.3f, 0, 0.2f}, boat.GetPosition() + vec3(0, 0.1f, 0), "Drop anchor!");
    LeaveAndComeBack();
    EXPECT_FALSE(World::FindObject("At sea/Water")->IsActive());
    TalkTo("cook-kebab");
    EXPECT_TRUE(IsOver("kebab-9"));
    Play(2.5f);
    EXPECT_TRUE(player.Sees("Pak Salim's Cart"));
    player.Press("Return");
    Play(1);
    StandAt({-4.4f, 0, -1.5f}, {-1.5f, 0.6f, -0.3f});
    TakePicture("fleet");
}
TEST_F(CityTales, ARobotLearnsWhatShelvesAreFor)
{
    TalkTo("dr-alig");
    StandAt({13.2f, 0, 18.2f}, {11.1f, 0.8f, 18.2f});
    TakePicture("boxes");
    UseFrom({12.6f, 0, 18.2f}, {11.1f, 0.55f, 18.2f}, "What lovely corners!");
    UseFrom({12.6f, 0, 18.2f}, {11.1f, 0.55f, 17.65f}, "That blue suits you!");
    TakePicture("thanks");
    UseFrom({12.6f, 0, 18.2f}, {11.1f, 1.15f, 18.5f}, "You're so… square!");
    TakePicture("blushes");
    Play(1);
    Listen();
    EXPECT_TRUE(IsOver("restocker-1"));

    TalkTo("wols");
    TakePicture("bed");
    UseFrom({12.9f, 0, 18.2f}, {11.3f, 1.8f, 18.2f}, "Put a box there");
    // The first box is placed before the restart and two after it, so the quest can only end if
    // the first one was kept.
    LeaveAndComeBack();
    UseFrom({12.9f, 0, 18.2f}, {11.3f, 1.2f, 18.2f}, "Put a box there");
    TakePicture("bed");
    UseFrom({12.9f, 0, 18.2f}, {11.3f, 0.6f, 18.2f}, "Put a box there");
    StandAt({14.2f, 0, 17.6f}, {11.5f, 0.9f, 18.2f});
    // The loop header plays 2.7 s after each picture: pictures at 0, 2.7, 5.4 and 8.1 s, and 10.8
    // s in all before the talk is heard.
    for (int moment = 0; moment < 4; ++moment, Play(2.7f))
        TakePicture("bedtime");
    Listen();
    EXPECT_TRUE(IsOver("restocker-10"));
    Play(2.5f);
    EXPECT_TRUE(player.Sees("WOLS, Shelf Robot"));
}
}  // namespace
