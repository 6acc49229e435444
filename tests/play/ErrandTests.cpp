/*
 * Plays errands from the asking to the reward, by conversations and keys where the way matters and
 * by writing into the managers where only the state does. The active errands lie in miniQuestList,
 * which outlives a change of scene and a restart, and miniQuestCompleted counts those that are
 * handed in. State that a scene has to be loaded with is set before ComeTo, and after StartAgain
 * the tests come to a scene again before they go on.
 */
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/map/MapScreenScript.h"
#include "game/npcs/Seat.h"
#include "game/npcs/Stroller.h"
#include "game/quests/QuestManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <filesystem>

namespace
{
class Errands : public PlayedGame
{
protected:
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
};

TEST_F(Errands, AThingIsBroughtToSomebodyInAnotherPlaceAfterARestart)
{
    ComeTo("School");
    // Which errand he gives is not fixed. The list is emptied before each try so that he can give
    // another one, and the loop ends only when she has the torch.
    while (!HasOnHer("item-torch"))  // he has another errand, too
    {
        OfflineDataManager::Instance()->miniQuestList.clear();
        TalkTo("satpam", "2");
    }
    TalkTo("satpam");  // who says that it is too early
    StartAgain();
    ComeTo("Village");
    EXPECT_TRUE(HasOnHer("item-torch"));
    // The mark has to be on the receiver before they talk, because the talk moves a mark that she
    // follows on to the giver; the next test shows that it makes no new one.
    MapScreenScript::Instance()->SetMapMarkerForQuest("ch3Kiluc", "Village");
    TalkTo("kiluc");
    EXPECT_FALSE(HasOnHer("item-torch"));
    EXPECT_TRUE(MapScreenScript::IsMarked("SQMalingSatpam", "School")) << "she is not led back";

    ComeTo("School");
    // Read just before the talk, so that the difference is the reward alone.
    const float money = OfflineDataManager::Instance()->money;
    TalkTo("satpam");
    EXPECT_EQ(OfflineDataManager::Instance()->money, money + 30);
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
    EXPECT_TRUE(HasOnHer("item-battery"));
    EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
}

TEST_F(Errands, LeadNobodyOnWhoHasTakenHerMarkAway)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-torch", "satpam");
    ComeTo("Village");
    MapScreenScript& map = *MapScreenScript::Instance();
    map.SetMapMarkerForQuest("ch3Kiluc", "Village");
    // The errand's mark is reached, then a free one is set and cleared, so no mark is left when
    // she talks to him. The errand itself is still active and must not bring one back.
    map.ReachMapMarker();
    map.SetFreeMarker({5, 0, -5});
    map.ClearMapMarker();
    TalkTo("kiluc");
    EXPECT_FALSE(MapScreenScript::HasMarker());
}

TEST_F(Errands, WhoeverHasLostTheThingAsksForItAgain)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-torch", "satpam");
    // The errand stays in the list without its thing, so the receiver has to refuse it and the
    // giver has to hand out the thing again.
    InventoryManager::Instance()->DestroyItemTypeAll("item-torch");
    ComeTo("Village");
    Greet("kiluc");
    EXPECT_TRUE(player.Sees("You haven't got it with you. Ask for it again!"));
    EXPECT_FALSE(MiniQuestManager::Instance()->GetActiveMiniQuest("satpam").IsCompleted());

    ComeTo("School");
    TalkTo("satpam");
    EXPECT_TRUE(HasOnHer("item-torch"));

    // Twice, because a torch left on the ground each time would pile up. After the last talk she
    // holds one and the list of grounded things is empty, so asking again takes back the one she
    // has put down.
    for (int another = 0; another < 2; ++another)  // she puts it down and asks again
    {
        StandAt({0, 0, -14}, {0, 0.2f, -12});
        player.Press("Mouse/Right");
        Play(0.5f);
        EXPECT_FALSE(HasOnHer("item-torch"));
        TalkTo("satpam");
    }
    EXPECT_TRUE(HasOnHer("item-torch"));
    EXPECT_TRUE(PlacedObjectStorage::Instance()->SaveListGroundedItem().empty());
}

TEST_F(Errands, EndWhateverASaveSaysOfThem)
{
    HavePlayed("Story1-36");
    // An unknown errand, a progress far out of range, and a survey with 40 against 10. They go
    // through the save and a restart, and the last one still has to be handed in, which makes the
    // count 1.
    OfflineDataManager::Instance()->miniQuestList = {{"mini-nowhere", "satpam", {1}, {1}},
                                                     {"mini-world", "guru", {-7e30f}, {1e30f}},  // she holds a cake
                                                     {"mini-survey", "anak-sma", {40}, {10}}};
    OfflineDataManager::Instance()->SaveAllData();
    StartAgain();
    ComeTo("School");
    TalkTo("Errands of the school/anak-sma");
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
}

TEST_F(Errands, NobodySendsHerToSomebodyWhoHasNoTime)
{
    HavePlayed("Story1-36");
    HavePlayed("Story3-32");
    // The quest is under way but not finished, which keeps the boy busy: neither his marker nor a
    // greeting may offer the errand.
    OfflineDataManager::Instance()->questDataList.push_back({"Story4-1", 0});  // and the balloons fly away
    ComeTo("School");
    const SceneObject& boy = *World::FindObject("Errands of the school/rabas");
    EXPECT_FALSE(boy.FindChild("Marker/Available")->IsActive());
    Greet("Errands of the school/rabas");
    EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
    constexpr int toHelpHim = 2;
    // Chosen by hand although he has no time. Opening the list with J has to move the choice to
    // something else.
    OfflineDataManager::Instance()->activeDailyQuestIdx = toHelpHim;
    player.Press("J");
    Play(0.5f);
    EXPECT_NE(OfflineDataManager::Instance()->activeDailyQuestIdx, toHelpHim);
    player.Press("Escape");
    Play(0.5f);
    // With the quest claimed he is free again, but the school is loaded anew before she asks him.
    QuestManager::Instance()->ClaimCompletedQuest("Story4-1");
    ComeTo("School");
    TalkTo("Errands of the school/rabas");
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestList.size(), 1);
}

TEST_F(Errands, TheMapFindsEverybodyWhoIsThereByDayAndByNight)
{
    for (const char* over : {"Story1-36", "Story2-47", "maling-8"})
        HavePlayed(over);
    ComeTo("School");
    // The name of each file is the id of an errand, so a new file is tested without a change here.
    // Each gets a giver of its own, because active errands are looked up by their giver.
    for (const auto& file : std::filesystem::directory_iterator("data/errands"))
        if (const std::string id = file.path().stem().string(); id != "README")
            MiniQuestManager::Instance()->AddMiniQuest(id, "who gives " + id);
    // A place in another scene passes, as its target can only be found while that scene is loaded.
    // The loops below come to the scenes in turn, so such a place is checked there.
    const auto expectThere = [](const ErrandPlace& place)
    {
        const bool isElsewhere = place.sceneName != World::GetSceneName();
        EXPECT_TRUE(isElsewhere || StoryReferenceManager::Instance()->GetMarkablePos(place.targetID)) << place.targetID;
    };
    for (const char* scene : {"School", "Street", "City", "Village", "Warnet", "Canteen"})
        for (const float hour : {12.0f, 22.0f})
        {
            SCOPED_TRACE(hour);
            // The hour is set before the scene is loaded, so that those who come by day or by
            // night are there. Errands that are not available at that hour are skipped below.
            OfflineDataManager::Instance()->currTime = hour;
            ComeTo(scene);
            for (const MiniQuestHolder& errand : MiniQuestManager::Instance()->GetActiveMiniQuests())
                if (IsNow(errand.MiniQuestData->availableTime))
                {
                    expectThere(errand.FindNextPlace());
                    expectThere(errand.MiniQuestData->GetGiverPlace());
                }
        }
}

TEST_F(Errands, HerMetresCountWhereverSheWalks)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-world", "guru");
    // Near the remark at 250: six seconds of walking bring about 15 metres, and even the 12 that
    // the tolerance allows lead to 252.
    OfflineDataManager::Instance()->miniQuestList.front().metres = 240;
    StandAt({0, 0, -18}, {0, 1, -8});
    player.Hold("W");
    Play(6);
    player.LetGo("W");
    // The holder points to the saved errand, so the check after the change of scene reads the
    // progress of that moment and not an old copy.
    const MiniQuestHolder quest = MiniQuestManager::Instance()->GetActiveMiniQuest("guru");
    EXPECT_NEAR(quest.saved->Progress.front(), 15, 3);
    EXPECT_TRUE(player.Sees("250 metres! Can you see Africa yet?"));
    ComeTo("Street");
    EXPECT_NEAR(quest.saved->Progress.front(), 15, 3);  // who is put somewhere has not walked there
}

TEST_F(Errands, MarksGoUpOnlyAsLongAsSomebodyHoldsThem)
{
    HavePlayed("Story1-36");
    ComeTo("School");
    TalkTo("Errands of the school/rabas");
    ComeTo("City");
    TalkTo("penjual-balon");
    EXPECT_TRUE(HasOnHer("item-signed-test"));
    // With the signed test gone the errand falls back a step: the giver hands out an unsigned one,
    // and she has to have it signed again before he pays.
    InventoryManager::Instance()->DestroyItemTypeAll("item-signed-test");  // she let go

    ComeTo("School");
    TalkTo("Errands of the school/rabas");
    EXPECT_TRUE(HasOnHer("item-maths-test"));
    ComeTo("City");
    TalkTo("penjual-balon");
    // The signed test has to come through the restart too, or he would not pay the 60.
    StartAgain();
    ComeTo("School");
    const float money = OfflineDataManager::Instance()->money;
    TalkTo("Errands of the school/rabas");
    EXPECT_EQ(OfflineDataManager::Instance()->money, money + 60);
    EXPECT_FALSE(HasOnHer("item-signed-test"));
    EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
}

TEST_F(Errands, EveryBoyInTheYardIsCalledBudi)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-budi", "satpam");
    // The list of seats may hold null entries, which pass. No seat may be within 0.3 of Budi's
    // place, or another pupil could sit down there.
    for (const Seat* seat : Seat::GetRunning())
        EXPECT_TRUE(!seat || glm::distance(seat->object->GetPosition(), PlaceOf("budi")) > 0.3f) << "that is his";
    const SceneObject& guard = *World::FindObject("satpam");
    // In the guard's own space: 1.4 in front of him, looking at a point 1 above his feet.
    StandAt(guard.ToWorld({0, 0, 1.4f}), guard.ToWorld({0, 1, 0}));
    EXPECT_TRUE(player.Sees("Talk"));
    EXPECT_FALSE(player.Sees("BUDI!")) << "it would have the key of the other one, now and then";
    StandAt({0, 0, -10}, {-3, 1.4f, 2});
    Play(0.5f);
    Use({-3, 1.4f, 2}, "BUDI!");
    Play(1);
    // A pupil answers while his child "Saying" is active; entries that are null or have no such
    // child do not count.
    const auto answers = [](const Stroller* pupil)
    {
        const SceneObject* const saying = pupil ? pupil->object->FindChild("Saying") : nullptr;
        return saying && saying->IsActive();
    };
    EXPECT_GE(std::ranges::count_if(Stroller::GetRunning(), answers), 5);
    TalkTo("budi");
    Play(3);
    EXPECT_FALSE(player.Sees("BUDI!"));
    TalkTo("satpam");
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
}

TEST_F(Errands, EightBitsOfLitterMoveIntoTheFrogBeforeAndAfterARestart)
{
    const auto throwAway = [this](const std::string& key)
    {
        const glm::vec3 bin = World::FindObject("Bin")->GetPosition();
        StandAt(bin + glm::vec3(0, 0, -1.2f), bin + glm::vec3(0, 0.4f, 0));
        player.Press(key);
        Play(0.6f);
        Use(bin + glm::vec3(0, 0.4f, 0), "Throw it away");
        Play(0.5f);
    };
    HavePlayed("maling-8");
    ComeTo("School");
    TalkTo("penjual-teh");
    // Counts up from 1, so the first cup goes into slot 1, the second into slot 2, and so on. The
    // keys below empty the same slots, four before the restart and four after it.
    int place = 0;
    for (const auto& cup : World::FindObject("Cups in the grass")->GetChildren())
    {
        player.Press(std::to_string(++place));  // each into another one
        StandAt(cup->GetPosition() + glm::vec3(0, 0, 1.3f), cup->GetPosition());
        player.Press("Mouse/Right");
        Play(0.5f);
    }
    ComeTo("Canteen");
    for (const char* key : {"1", "2", "3", "4"})
        throwAway(key);
    Play(6);  // until that is saved
    StartAgain();
    ComeTo("Canteen");
    for (const char* key : {"5", "6", "7", "8"})
        throwAway(key);

    ComeTo("School");
    auto& inventory = *InventoryManager::Instance();
    const BuildItem& ball = *DataManager::GetBuildItemData("item-chocolate");
    // Fills the hand and the bag, so that the reward has no room. The errand must then stay open
    // rather than end without its reward, and can be handed in once the chocolate is gone.
    for (ItemSlots* bag : {&inventory.hand, &inventory.globalBag})
        bag->AddItem(ball, {.count = bag->GetAmount()});
    Greet("penjual-teh");
    EXPECT_TRUE(player.Sees("Not enough room in your bag"));
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 0);
    inventory.DestroyItemTypeAll("item-chocolate");
    TalkTo("penjual-teh");
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
    EXPECT_TRUE(HasOnHer("item-ice-tea"));
}

TEST_F(Errands, WhoeverLeavesEveryStandToStaffServesPeopleToo)
{
    OfflineDataManager::Instance()->isBrellineOpen = true;
    ComeTo("Canteen");
    MiniQuestManager::Instance()->AddMiniQuest("mini-survey", "anak-sma");
    // She serves nobody herself in this test, so what completes the survey comes from the staff.
    // Their 600 outlasts the 120 seconds that are played.
    for (const auto& stand : StandManager::Instance()->standsList)
    {
        stand->UnlockStaff();
        stand->AddStaffDuration(600);
    }
    Play(120);
    EXPECT_TRUE(MiniQuestManager::Instance()->FindMiniQuest("mini-survey").IsCompleted());
}
}  // namespace
