/*
 * Checks how posters are unlocked, counted for achievements and marked as used. Two tests put a
 * saved state into OfflineDataManager first and then load the School scene, which brings the
 * poster list and the achievements into line with it.
 */
#include "game/activities/board/MadingManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/PlayerHands.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace
{
class Posters : public PlayedGame
{
};

TEST_F(Posters, CountOnceEach)
{
    MadingManager& posters = *MadingManager::Instance();
    // Four calls leave two posters: the second volcano adds nothing, and an id that belongs to no
    // poster is not kept.
    for (const char* id : {"poster-volcano", "poster-volcano", "poster-nobody-drew", "poster-sea"})
        posters.UnlockMading(id);

    EXPECT_TRUE(posters.IsUnlocked("poster-volcano"));
    EXPECT_FALSE(posters.IsUnlocked("poster-thumb"));
    EXPECT_EQ(OfflineDataManager::Instance()->madingContentList.size(), 2);
    for (const char* achievement : {"achievement-mading-1", "achievement-mading-2", "achievement-mading-3"})
        EXPECT_EQ(AchievementManager::Instance()->GetSaveData(achievement)->progress, 2) << achievement;
}

TEST_F(Posters, CanAllBeHad)
{
    std::ostringstream data;
    for (const auto& file : std::filesystem::recursive_directory_iterator("data"))
        if (file.path().extension() == ".json")
            data << std::ifstream(file.path()).rdbuf();
    // The search takes the spacing literally, so data files must write the type and the id next to
    // each other in just this way.
    for (const MadingData& poster : MadingManager::Instance()->GetAll())
        EXPECT_NE(data.str().find(R"("Mading", "id": ")" + poster.id + '"'), std::string::npos) << poster.id;
}

TEST_F(Posters, AreFreeAgainWhenTheirBoardIsLost)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // After the id come whether a poster is unlocked and whether it is used.
    save.madingContentList = {{"poster-sea", true, true}, {"poster-zebra", true, true}, {"poster-clock", true, false}};
    // The board kept in this chest decides, not the saved marks: zebra stays used, clock becomes
    // used although its mark says no, and sea is on no board and becomes free.
    save.chestDataList = {{"chest-village-1", {{{{"item-poster-board"}, 3}, "|poster-clock||poster-zebra||"}}}};
    LoadScene("School");
    Play(0.1f);
    const MadingManager& posters = *MadingManager::Instance();
    EXPECT_FALSE(posters.IsUsed("poster-sea"));
    EXPECT_TRUE(posters.IsUsed("poster-zebra"));
    EXPECT_TRUE(posters.IsUsed("poster-clock"));
}

TEST_F(Posters, CountAlsoIfNobodyCountedThemBefore)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    save.madingContentList = {
        {"poster-sea", true, false}, {"poster-zebra", false, false}, {"poster-clock", true, false}};
    // Without saved progress the count has to come from the list above, where sea and clock are
    // unlocked and zebra is not.
    save.achievementDataList.clear();
    LoadScene("School");
    Play(0.1f);
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-mading-1")->progress, 2);
}
}  // namespace
