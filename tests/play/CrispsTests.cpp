/*
 * Plays the quests of a loud eater in the School scene, first with the bell and then with eight
 * bites that become a school song. The constructor writes rating and stand into the save before it
 * loads the scene, and RingBell serves both before and during the first quest.
 */
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Bagus cannot whisper, and wants to eat crisps in class.
class Crisps : public PlayedGame
{
protected:
    Crisps()
    {
        OfflineDataManager& save = *OfflineDataManager::Instance();
        save.brellineTotalRating = 200000;
        save.standsDataList.push_back({.standID = "stand-snack", .currTier = 0});
        LoadScene("School");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }

    void RingBell()
    {
        const vec3 bell = World::FindObject("Bell")->GetPosition() - vec3(0, 0.3f, 0);
        // Her feet are on the floor at 0.14, 0.9 in front of the bell.
        StandAt(vec3(bell.x, 0.14f, bell.z + 0.9f), bell);
        player.Press("E");
        Play(0.5f);
    }
};

TEST_F(Crisps, AreLoudUntilTheyAreMusic)
{
    RingBell();  // as one always can
    Play(4);
    TalkTo("chiki/cook-snack");
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("chiki-1"));
    RingBell();
    Play(1.5f);
    TakePicture("too-late");
    HearOut();
    EXPECT_TRUE(IsOver("chiki-1"));

    TalkTo("chiki/cook-snack");
    // Bites 0 to 7 go to pupils 1, 2, 3, 4 and again 1, 2, 3, 4, so each has two.
    for (int bite = 0; bite < 8; ++bite)
    {
        const vec3 pupil = World::FindObject("Pupil " + std::to_string(bite % 4 + 1))->GetPosition();
        StandAt({pupil.x, 0.14f, 8.7f}, pupil + vec3(0, 0.8f, 0));
        Use(pupil + vec3(0, 0.8f, 0), "Crunch!");
        Play(0.5f);
    }
    Play(1.5f);
    TakePicture("school-song");
    HearOut();
    EXPECT_TRUE(IsOver("chiki-9"));
    EXPECT_FALSE(World::FindObject("chiki/cook-snack")->IsActive());
    EXPECT_TRUE(World::FindObject("Orchestra")->IsActive());
}
}  // namespace
