/*
 * Checks how visitors arrive, are served and leave again, in the canteen and in the street. An
 * event counts as over before its person has walked out of the scene, so the tests ask for both.
 */
#include "game/canteen/RespectManager.h"
#include "game/events/EventManager.h"
#include "tests/play/VisitedGame.h"

namespace
{
class Visitors : public VisitedGame
{
};

TEST_F(Visitors, ANoisyBagIsFed)
{
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    TakePicture("comes");
    Greet("murid-hewan");
    while (player.Sees("How to play"))
    {
        player.Press("Return");
        Play(0.5f);
    }
    TakePicture("talk");
    HearOut();
    TakePicture("wish");
    // Read after the first talk, so that only the feeding and the thanks count.
    const float before = RespectManager::Instance()->GetRespect(RespectType::Student);
    // Feeds at most four portions and stops as soon as the visitor wants to talk again.
    for (int portions = 0; portions < 4 && !IsWaiting("murid-hewan"); ++portions)
        Give("murid-hewan", "item-pet-food");
    TalkTo("murid-hewan");
    TakePicture("thanks");
    EXPECT_GT(RespectManager::Instance()->GetRespect(RespectType::Student), before);
    Play(30);
    EXPECT_FALSE(World::FindObject("murid-hewan"));
    EXPECT_FALSE(EventManager::Instance()->HasActiveEvent());
}

/// Who only passes through would not see somebody come in behind her.
TEST_F(Visitors, OfTheStreetAreThereBeforeThePlayer)
{
    // Chance decides who is there, hence up to forty visits. Only one frame runs after each
    // loading, so he has no time to walk in.
    for (int visits = 0; visits < 40 && !World::FindObject("kolektor"); ++visits)
    {
        LoadScene("Street");
        PlayFrame();
    }
    EXPECT_TRUE(IsWaiting("kolektor"));
}

/// Their time is over, but nobody vanishes.
TEST_F(Visitors, LeaveWhenTheCanteenCloses)
{
    ComeIn("Canteen", "pet-food");
    Await("murid-hewan");
    Use(World::FindObject("Open sign")->ToWorld({0, -1, 0}), "Close the canteen");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Close the canteen?"));
    player.ClickOn("OK");
    Play(1);
    EXPECT_FALSE(IsWaiting("murid-hewan"));
    EXPECT_FALSE(EventManager::Instance()->HasActiveEvent());
    Play(30);
    EXPECT_FALSE(World::FindObject("murid-hewan"));
}
}  // namespace
