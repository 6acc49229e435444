/*
 * Claims quests and unlocks achievements, then reads what the platform was told from a text file
 * in the user folder, one name a line. Reports need a signed-in player and take a moment, so the
 * tests play on for 0.4 seconds before they read.
 */
#include "game/services/MobileAchievementManager.h"

#include "engine/base/Log.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/GameTest.h"

#include <fstream>
#include <sstream>

namespace
{
/// What the game services of the platform know of the player.
class PlatformAchievements : public GameTest
{
protected:
    // The flag is static, so a test that ends while the services are off would leave them off for
    // the next.
    ~PlatformAchievements() override { GameServices::isReachable = true; }

    void SignIn()
    {
        MobileAchievementManager::Instance()->SignInPlayer();
        Play(0.4f);
    }
    std::string ReadReported() const
    {
        std::ostringstream text;
        text << std::ifstream(userFolder.path + "/achievements.txt").rdbuf();
        return text.str();
    }
};

TEST_F(PlatformAchievements, AreReportedForClaimedQuestsWhileThePlayerIsSignedIn)
{
    LoadScene("Canteen");
    QuestManager& quests = *QuestManager::Instance();
    PlayFrame();
    quests.ClaimCompletedQuest("Story1-36");  // too early
    Play(1);                                  // the cloud has answered, and she is signed in
    quests.ClaimCompletedQuest("Story1-35");
    quests.ClaimCompletedQuest("Story2-47");
    Play(0.4f);
    EXPECT_EQ(ReadReported(), "FinishCh2\n");

    // Loading goes through the claimed quests again and reports what was missed before the
    // sign-in. FinishCh2 is not written a second time.
    quests.LoadQuestData(*OfflineDataManager::Instance());  // as when she comes back
    Play(0.4f);
    EXPECT_EQ(ReadReported(), "FinishCh2\nFinishCh1\n");
}

TEST_F(PlatformAchievements, CanFail)
{
    MobileAchievementManager& services = *MobileAchievementManager::Instance();
    const LogCatcher log;
    GameServices::isReachable = false;
    SignIn();
    // She is not signed in, so this brings neither a report nor a line in the log.
    services.UnlockAchievement(PlatformAchievementId::FinishCh3);
    GameServices::isReachable = true;
    SignIn();
    // A directory in the place of the file makes writing fail although she is signed in.
    std::filesystem::create_directory(userFolder.path + "/achievements.txt");
    services.UnlockAchievement(PlatformAchievementId::FinishCh3);
    Play(0.4f);
    EXPECT_EQ(log.lines, (std::vector<std::string>{"Authentication failed: The game services do not answer",
                                                   "Achievement failed: Is a directory"}));
    std::filesystem::remove(userFolder.path + "/achievements.txt");
    services.UnlockAchievement(PlatformAchievementId::FinishCh3);
    Play(0.4f);
    EXPECT_EQ(ReadReported(), "FinishCh3\n");
}
}  // namespace
