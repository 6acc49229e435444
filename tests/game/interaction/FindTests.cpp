/*
 * Checks things in town that the player can use: the fridge, hidden prizes, zones with opening
 * hours and the jukebox. Most tests enter a scene at a set hour, call Execute on the thing
 * directly instead of pressing a key, and look at the bag, the save record or the music. For the
 * bag tests FillBag decides how many places are free. For the music tests the hour matters,
 * because it chooses the song that the scene would play.
 */
#include "engine/audio/Audio.h"
#include "engine/data/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/interaction/FridgeInteraction.h"
#include "game/interaction/GenericInteractOnlyOneTimeScript.h"
#include "game/interaction/GenericOnTriggerEnterEventScript.h"
#include "game/interaction/JukeboxInteractionScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"
#include "tests/game/player/StillPlayer.h"

namespace
{
/// Somebody who uses what stands about in town.
class Finds : public PlayedGame
{
protected:
    // The clock is set after a first frame in the scene, and another frame lets the scene take up
    // the new hour.
    void Enter(const std::string& scene, float hour = 12)
    {
        LoadScene(scene);
        PlayFrame();
        DayNightManager::Instance()->Load(hour);
        PlayFrame();
    }

    /// So that only so many places are free.
    static void FillBag(int freePlaces)
    {
        ItemSlots& bag = InventoryManager::Instance()->globalBag;
        // Chairs of an earlier call go first, so that calls do not add up. Then chairs take all
        // places but the free ones: in a bag of 20, FillBag(1) would add 19. Other things stay in
        // the bag and take up room besides.
        bag.DestroyItem("item-chair", bag.GetAmount());
        bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount() - freePlaces});
    }
    static bool IsBagFull() { return InventoryManager::Instance()->globalBag.CheckInventoryIsFull(); }
};

TEST_F(Finds, TheFridgeKeepsItsThingsForWhoHasRoom)
{
    Enter("Village");
    FridgeInteraction& fridge = *World::Find<FridgeInteraction>();
    // The fridge is full again when its cooldown is done, so the cooldown tells whether something
    // is in it.
    const auto isSomethingInIt = [] { return CooldownManager::Instance()->IsCooldownDone("fridge-home"); };
    FillBag(0);
    fridge.Execute();
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Your bag is full"));
    // A use that gave nothing must not start the cooldown, or the player would lose the food.
    EXPECT_TRUE(isSomethingInIt());

    FillBag(1);
    fridge.Execute();
    EXPECT_TRUE(IsBagFull());
    EXPECT_FALSE(isSomethingInIt());

    // Makes room again, so that a full bag cannot be why the second use gives nothing.
    InventoryManager::Instance()->globalBag.DestroyItem("item-chair");
    fridge.Execute();
    EXPECT_FALSE(IsBagFull());
}

TEST_F(Finds, AHiddenThingWaitsUntilThereIsRoomForItsPrize)
{
    Enter("School");
    auto& find = *World::AddObject("Find")->AddComponent<GenericInteractOnlyOneTimeScript>();
    find.easterEggID = "egg-of-a-dinosaur";
    find.rewardData = {{.type = RewardType::Item, .amount = 2, .id = "item-ball"}};
    // Two balls need two places. With one place the thing stays, with two it gives its prize and
    // goes. The third use must change nothing: there are still two balls and the egg is noted
    // once.
    for (const int freePlaces : {1, 2, 2})
    {
        FillBag(freePlaces);
        find.Execute();
        EXPECT_EQ(find.object->IsActive(), freePlaces == 1);
    }
    EXPECT_EQ(InventoryManager::Instance()->globalBag.GetItemStock("item-ball"), 2);
    EXPECT_EQ(OfflineDataManager::Instance()->easterEggList, std::vector<std::string>{"egg-of-a-dinosaur"});
}

TEST_F(Finds, AZoneKeepsItsHours)
{
    // The start belongs to the hours and the stop does not: 8 is in, 16 is out. From 20 to 4 the
    // hours run over midnight, so 0 and 3.9 are in and 12 is out. Equal start and stop mean that
    // the zone is open at all hours.
    constexpr struct
    {
        float start, stop, hour;
        int entries;
    } cases[] = {{8, 16, 8, 1}, {8, 16, 15.9f, 1}, {8, 16, 16, 0}, {8, 16, 7.9f, 0}, {20, 4, 20, 1},
                 {20, 4, 0, 1}, {20, 4, 3.9f, 1},  {20, 4, 4, 0},  {20, 4, 12, 0},   {0, 0, 3, 1}};
    World::Instantiate(*World::GetTemplate("PlayableScene"));
    SceneObject& body = *AddStillPlayer()->object;
    PlayFrame();
    for (const auto& [start, stop, hour, entries] : cases)
    {
        SCOPED_TRACE(testing::Message() << start << " to " << stop << " at " << hour);
        DayNightManager::Instance()->Load(hour);
        auto& zone =
            *World::Instantiate(*World::GetTemplate("things/Zone"))->GetComponent<GenericOnTriggerEnterEventScript>();
        zone.timeStartAvailable = start;
        zone.timeStopAvailable = stop;
        int entered = 0;
        zone.onEnter.Add(&zone, [&] { ++entered; });
        // The player is taken away first, since the last case left her at the origin and entering
        // means coming from outside.
        body.SetPosition({20, 0, 0});
        Play(0.1f);
        body.SetPosition({0, 0, 0});
        Play(0.1f);
        EXPECT_EQ(entered, entries);
        // The zone goes before its counter does, and it must not be there for the next case.
        World::Destroy(zone.object);
    }
}

TEST_F(Finds, ASongTakesThePlaceOfTheScenesMusic)
{
    Enter("Playground");
    JukeboxInteractionScript& jukebox =
        *World::Instantiate(*World::GetTemplate("things/Jukebox"))->GetComponent<JukeboxInteractionScript>();
    jukebox.Execute();
    EXPECT_FALSE(jukebox.IsOffered());
    // Evening would now bring the scene's night music, which has to wait for the end of the song.
    DayNightManager::Instance()->Load(19);
    Play(2);
    EXPECT_TRUE(player.Hears("Party BGM"));
    EXPECT_FALSE(player.Hears("Night BGM"));

    Play(Audio::GetLength("Party BGM"));
    EXPECT_TRUE(player.Hears("Night BGM"));
    Play(2);
    EXPECT_TRUE(jukebox.IsOffered());
    EXPECT_FALSE(player.Hears("Party BGM"));
}

TEST_F(Finds, ASongMakesWayForTheMusicOfAStory)
{
    Enter("Canteen");
    JukeboxInteractionScript& jukebox = *World::Find<JukeboxInteractionScript>();
    jukebox.Execute();
    Play(2);
    GameManager::Instance()->PlayInPlaceOfSceneBGM("Horror BGM");
    Play(3);
    EXPECT_TRUE(jukebox.IsOffered());
    // By now the jukebox song would have ended. That end must not bring the scene's own music back
    // over the story's.
    Play(Audio::GetLength("Party BGM"));
    EXPECT_TRUE(player.Hears("Horror BGM"));
}

TEST_F(Finds, AnHourWithoutASongOfItsOwnGetsAnyOther)
{
    Enter("Playground");
    auto& jukebox = *World::AddObject("Jukebox")->AddComponent<JukeboxInteractionScript>();
    // It is 12, so the first entry fits but names no song. The second names one but no hours, and
    // it is not taken either: the fallback list decides.
    FromJson(jukebox, R"({"musicList": [{"timeRange": [11, 13]}, {"bgmID": "Night BGM"}],
                          "fallbackMusicID": ["Party BGM"]})");
    jukebox.Execute();
    Play(2);
    EXPECT_TRUE(player.Hears("Party BGM"));
}

TEST_F(Finds, ASongEndsWithItsScene)
{
    Enter("Canteen");
    World::Find<JukeboxInteractionScript>()->Execute();
    Play(2);
    Enter("School");
    Play(2);
    EXPECT_TRUE(player.Hears("Day BGM"));
    EXPECT_FALSE(player.Hears("Party BGM"));
    Enter("Canteen");
    // Looked up again, because the jukebox used before went away with its scene.
    EXPECT_TRUE(World::Find<JukeboxInteractionScript>()->IsOffered());
}
}  // namespace
