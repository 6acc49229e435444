/*
 * Plays the mending of the ceiling from the first leak to the dry room, with a restart halfway.
 * The Canteen shows the result, while the work is done in the School by punching boards out. The
 * steps build on each other: talk and pictures first, then the boards, then the carpenter's
 * reward.
 */
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The carpenter mends the canteen's ceiling.
class Ceiling : public PlayedGame
{
protected:
    void ComeIn(const std::string& scene)
    {
        OfflineDataManager::Instance()->brellineTotalRating = 8000;
        LoadScene(scene);
        Play(0.5f);
    }

    // The board must be active at the start, and the blow has to switch it off within a second.
    // She stands 1 before it and aims 0.6 above its origin.
    void Punch(const std::string& board)
    {
        SCOPED_TRACE(board);
        const vec3 place = World::FindObject(board)->ToWorld({0, 0.6f, 0});
        StandAt(place - vec3(0, 0.6f, 1), place);
        player.Press("Mouse/Left");
        Play(1);
        EXPECT_FALSE(World::FindObject(board)->IsActive());
    }
};

TEST_F(Ceiling, IsDryWhenTheRoofHasGivenBackWhatItTook)
{
    ComeIn("Canteen");
    EXPECT_TRUE(World::FindObject("Ceiling/Leak")->IsActive());
    ComeIn("School");
    TalkTo("tukang-kayu");
    StandAt({10.8f, 0, 12.6f}, {10.8f, 0.8f, 15.6f});
    TakePicture("boards");
    StandAt({10.4f, 0, 14.2f}, {10.4f, 0.8f, 15.6f});
    Hold("item-chair");
    EXPECT_TRUE(IsThere("How to try them/Full hand"));
    // The hint about a full hand has been seen, and punching needs an empty one.
    Hold("");
    for (const char* board : {"Good ones/Board 2", "Rotten ones/Board 6", "Good ones/Board 4"})
        Punch(board);
    EXPECT_TRUE(World::FindObject("Hen behind it")->IsActive());

    QuitAndStartAgain();
    ComeIn("School");
    // The punched boards must stay gone, so just two others are left to do.
    EXPECT_FALSE(World::FindObject("Good ones/Board 2")->IsActive());
    Punch("Good ones/Board 5");
    Punch("Good ones/Board 8");
    Greet("tukang-kayu");
    player.Press("E");
    player.Press("E");
    for (int second = 1; second <= 4; ++second)
    {
        Play(1);
        TakePicture("balls");
    }
    HearOut();
    EXPECT_TRUE(QuestManager::Instance()->IsCompletedQuestClaimed("plafon-1"));
    Play(1);
    EXPECT_TRUE(player.Sees("A dry ceiling"));
    player.Press("Return");

    ComeIn("Canteen");
    EXPECT_FALSE(World::FindObject("Ceiling/Leak")->IsActive());
    StandAt({3.2f, 0, 1.6f}, {5.4f, 1.2f, 4.95f});
    TakePicture("new-boards");
}
}  // namespace
