/*
 * Plays the cinema's story in the City scene, from shadow figures before a lamp, through a staged
 * fight with a StoryBoss, to the opening and its nose. A single test walks through it in order,
 * and each step counts on the talks and finished quests before it. ComeIn loads the scene afresh,
 * at the start and again in the middle of the fight.
 */
#include "game/save/OfflineDataManager.h"
#include "game/story/fights/StoryBoss.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
class Cinema : public PlayedGame
{
protected:
    void ComeIn()
    {
        LoadScene("City");
        Play(0.5f);
    }

    void Do(const std::string& key)
    {
        player.Press(key);
        Play(0.3f);
        TakePicture("shadow");
        Play(1.5f);
    }
};

TEST_F(Cinema, ShowsAGiantAndThenANose)
{
    HavePlayed("Story2-47");
    // Rating and played quest are in the save before ComeIn, so the scene is loaded with them.
    OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
    OfflineDataManager::Instance()->SaveAllData();
    ComeIn();
    StandAt({-2, 0, 3.6f}, {0, 1.2f, 12});
    TakePicture("cinema");
    TalkTo("melif");

    StandAt({2.6f, 0, 8.8f}, {0, 1.4f, 13});  // by a way round the light
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Boring! Stand before the lamp!"));
    // The places must be equal, not merely near.
    EXPECT_EQ(PlaceOf("bioskop/Arrow"), PlaceOf("In the light"));
    StandAt({0, 0, 9.6f}, {0, 1.4f, 13});
    TakePicture("shadow");
    Do("Space");
    Hold("item-chair");
    Do("Left Ctrl");
    player.Press("Left Ctrl");
    Play(3);
    EXPECT_TRUE(player.Sees("Empty your hands first"));
    Hold("");
    player.Press("Mouse/Left");
    Play(0.3f);
    TakePicture("shadow");
    Listen();
    EXPECT_TRUE(IsOver("bioskop-1"));

    StandAt({18, 0, -22}, {19, 1, -26});
    TakePicture("cape");
    TalkTo("otur");
    Play(2);
    TakePicture("fight");
    StandAt({0, 0, 4}, {0, 1, 8});  // she has run off
    // Running away ends the fight, and so does loading the scene again. Each new talk must bring
    // exactly one boss, so none may be left over.
    EXPECT_TRUE(World::FindAll<StoryBoss>().empty());
    TalkTo("otur");
    Play(2);
    EXPECT_EQ(World::FindAll<StoryBoss>().size(), 1U);
    ComeIn();
    EXPECT_TRUE(World::FindAll<StoryBoss>().empty());
    TalkTo("otur");
    Play(2);
    ASSERT_EQ(World::FindAll<StoryBoss>().size(), 1U);
    StoryBoss& stuntman = *World::FindAll<StoryBoss>().front();
    // At most 200 punches, so a boss who never goes down cannot hang the test.
    for (int punch = 0; punch < 200 && !stuntman.IsDown(); ++punch)
        stuntman.Punched(/*isOneHit*/ false);
    Play(0.7f);
    TakePicture("fight");
    Play(3);
    Listen();
    EXPECT_TRUE(IsOver("bioskop-7"));
    Play(2.5f);
    EXPECT_FALSE(player.Hears("Fight Theme"));
    EXPECT_TRUE(player.Sees("The cinema is open!"));
    player.Press("Return");
    Play(1);
    StandAt({0, 0, 4.4f}, {0, 2.4f, 13});
    TakePicture("nose");
    StandAt({0.4f, 0, 11}, {1.5f, 1.4f, 12.6f});
    Play(0.5f);
    TakePicture("nose");
}
}  // namespace
