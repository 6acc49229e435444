#include "game/core/clock/DayNightManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

#include <algorithm>

namespace
{
class SchoolDays : public PlayedGame
{
protected:
    static auto CountPupils()
    {
        const auto& pupils = World::FindObject("People/Pupils")->GetChildren();
        return std::ranges::count_if(pupils, [](const auto& pupil) { return pupil->IsActive(); });
    }
};

TEST_F(SchoolDays, EndWhenAllHaveWalkedHome)
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    PlayFrame();
    save.oneTimePopUpShown.push_back(static_cast<int>(OneTimePopUpType::AfterSchool));
    for (const char* scene : {"Canteen", "School"})
    {
        SCOPED_TRACE(scene);
        save.currTime = 7;
        LoadScene(scene);
        Play(1);
        const auto all = CountPupils();
        DayNightManager::Instance()->timeOfDay = 18;
        Play(2);
        EXPECT_EQ(CountPupils(), all);
        Play(50);
        EXPECT_EQ(CountPupils(), 0);
        DayNightManager::Instance()->timeOfDay = 7;
        Play(1);
        EXPECT_EQ(CountPupils(), all);
    }
}
}  // namespace
