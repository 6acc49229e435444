/*
 * Plays the end of a school day and checks who is still about. Both tests record the AfterSchool
 * pop-up as shown, load a scene, set the hour on DayNightManager and let game time pass. Presence
 * is read from the active flag, for the pupils under one common parent and for the cook alone.
 */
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
        // Two seconds after six nobody may be gone yet. Pupils who vanished the moment the hour
        // changed would fail here, and the 50 seconds below leave time for the walk.
        Play(2);
        EXPECT_EQ(CountPupils(), all);
        Play(50);
        EXPECT_EQ(CountPupils(), 0);
        DayNightManager::Instance()->timeOfDay = 7;
        Play(1);
        EXPECT_EQ(CountPupils(), all);
    }
}

TEST_F(SchoolDays, EndForTheCookWhenThePlayerLooksElsewhere)
{
    OfflineDataManager::Instance()->oneTimePopUpShown.push_back(static_cast<int>(OneTimePopUpType::AfterSchool));
    LoadScene("School");
    Play(0.5f);
    const SceneObject& cook = *World::FindObject("Lunch lady");
    // The second value is what she finds while she watches the spot, and looking away turns it
    // round. The second round needs the first, which leaves the cook gone.
    for (const auto& [hour, isThere] : {std::pair(17.99f, true), {5.99f, false}})
    {
        SCOPED_TRACE(hour);
        StandAt(cook.ToWorld({1, 0, 2.2f}), cook.ToWorld({0, 1, 0}));
        DayNightManager::Instance()->timeOfDay = hour;
        Play(3);
        EXPECT_EQ(cook.IsActive(), isThere);
        LookAt(cook.ToWorld({3, 1, 6}));
        Play(0.1f);
        EXPECT_EQ(cook.IsActive(), !isThere);
    }
}
}  // namespace
