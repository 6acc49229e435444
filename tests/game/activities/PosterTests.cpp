#include "game/activities/MadingManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/PlayerHands.h"

namespace
{
class Posters : public PlayedGame
{
};

TEST_F(Posters, CountOnceEach)
{
    MadingManager& posters = *MadingManager::Instance();
    for (const char* id : {"poster-volcano", "poster-volcano", "poster-nobody-drew", "poster-sea"})
        posters.UnlockMading(id);

    EXPECT_TRUE(posters.IsUnlocked("poster-volcano"));
    EXPECT_FALSE(posters.IsUnlocked("poster-thumb"));
    EXPECT_EQ(OfflineDataManager::Instance()->madingContentList.size(), 2);
    for (const char* achievement : {"achievement-mading-1", "achievement-mading-2", "achievement-mading-3"})
        EXPECT_EQ(AchievementManager::Instance()->GetSaveData(achievement)->progress, 2) << achievement;
}
}  // namespace
