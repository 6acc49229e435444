/*
 * Plays the carrying of furniture and small things as a player does it, with looks, key presses
 * and time passing, and then reads the world to see what is held and what lies where. Each test
 * starts in the Canteen with the other people switched off. The helpers turn the view, press a key
 * and let a moment pass, since the hand, the physics and the scene loading work on over the
 * following frames. Items come in through the hand's slots, while the checks mostly look at the
 * objects in the scene, so both sides have to agree. Travelling and restarting replace the scene,
 * so objects and scripts must be looked up anew afterwards.
 */
#include "engine/data/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/GenericInteractEventScript.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// The player carries things about. Nobody else is there.
class Carrying : public PlayedGame
{
protected:
    Carrying() { ComeIn(); }

    // Has to be called again after each StartAgain(), because it loads the scene and also restores
    // what the tests rely on: nobody about, the pop-up marked as shown and the player at
    // beforeTable.
    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
        OfflineDataManager::Instance()->oneTimePopUpShown = {static_cast<int>(OneTimePopUpType::PickupKursi)};
        Stand(beforeTable);
    }
    // A failed ASSERT_EQ leaves this helper but not the test that called it, so the test then goes
    // on in the wrong scene with the people still there.
    void TravelTo(const std::string& scene)
    {
        SceneLoadManager::Instance()->LoadScene(scene);
        Play(3);
        ASSERT_EQ(World::GetSceneName(), scene);
        World::FindObject("People")->SetActive(false);
    }
    void Stand(vec3 feet)
    {
        PlayerScript::Instance()->TeleportPlayer(feet, {}, /*applyRotation*/ false, /*snapToGround*/ true);
        Play(0.3f);
    }

    /// Beside the free place, facing north.
    static void BuildWall()
    {
        // The box is 0.2 deep and its middle lies 0.1 behind the point, so its front is exactly at
        // z = 1.6. It reaches from x = -2 to 1 and from the floor to y = 3.
        SceneObject* const built = World::AddObject("Wall");
        built->SetPosition(wall - vec3(0, 0, 0.1f));
        built->AddComponent<BoxCollider>()->SetSize({3, 3, 0.2f});
    }

    // The item goes into the hand's slots without a slot being chosen: with a chair in the first,
    // a table lands in the second and the chair stays in view. The half second lets the object
    // appear, as WhatIsHeld() looks at that and not at the slots.
    void Give(const std::string& item)
    {
        InventoryManager::Instance()->hand.AddItem(*DataManager::GetBuildItemData(item));
        Play(0.5f);
    }
    void UseHandAt(vec3 place)  // to pick something up there or to put it there
    {
        LookAt(place);
        // What she looks at has to be noticed before the key is pressed.
        Play(0.1f);
        player.Press("Mouse/Right");
        Play(0.3f);
    }

    // Sets a thing among the placed objects without using the hand. The position is that of its
    // origin, which is at its foot for what stands, so a height of 0 means the floor.
    static SceneObject* Put(const char* thing, vec3 place)
    {
        return World::Instantiate(*World::GetTemplate(thing),
                                  {.parent = PlacedObjectStorage::Instance()->object, .position = place});
    }

    // Asked for anew at each use, since the player is another object after a restart.
    static PickupPlaceScript& Hand() { return *PlayerScript::Instance()->pickupScript; }
    // Gives the ID from the object in the hand, or an empty string if there is none.
    static std::string WhatIsHeld()
    {
        const PickablesScript* const held = Hand().GetCurrHeldItem();
        return held ? held->itemToPlace->itemID : "";
    }
    // Compares origins with a tolerance of 0.1 and gives the first match, or nullptr. Passing a
    // place that is free is therefore a way to check that nothing stands there.
    static SceneObject* FindAt(vec3 place)
    {
        for (const PickablesScript* thing : World::FindAll<PickablesScript>())
            if (glm::distance(thing->object->GetPosition(), place) < 0.1f)
                return thing->object;
        return nullptr;
    }
    // Counts what is in the hand too: in the School, where nothing else lies about, the result is
    // 1 while she holds the table.
    static std::size_t CountThings() { return World::FindAll<PickablesScript>().size(); }
    static void ExpectNothingInTheAir()
    {
        // The limit of 0.6 still allows things that stand on a table, whose top is at 0.55.
        for (const PickablesScript* thing : World::FindAll<PickablesScript>())
            EXPECT_TRUE(thing->itemToPlace->Hangs() || thing->object->GetPosition().y < 0.6f) << thing->object->name;
    }

    static constexpr vec3 beforeTable{1.2f, 0, 3.2f}, table{2.1f, 0, 0.6f}, chair{1.92f, 0, 1.27f},
        freePlace{-0.5f, 0, 2.6f}, wall{-0.5f, 1.5f, 1.6f};
};

TEST_F(Carrying, ThingsAreFoundWhereTheyWereLeft)
{
    const std::size_t all = CountThings();
    UseHandAt(chair + vec3(0, 0.3f, 0));
    EXPECT_EQ(WhatIsHeld(), "item-chair");
    EXPECT_FALSE(FindAt(chair));
    UseHandAt(freePlace);
    EXPECT_EQ(WhatIsHeld(), "");
    Give("item-table");
    // Checked before leaving, after coming back and after a restart. The chair has merely moved
    // and doesn't change the count, so the table in her hand accounts for the one more.
    const auto expectAsLeft = [&]
    {
        EXPECT_EQ(WhatIsHeld(), "item-table");
        EXPECT_TRUE(FindAt(freePlace));
        EXPECT_FALSE(FindAt(chair));
        EXPECT_EQ(CountThings(), all + 1);
    };
    expectAsLeft();
    TravelTo("School");
    EXPECT_EQ(WhatIsHeld(), "item-table");
    EXPECT_EQ(CountThings(), 1);
    TravelTo("Canteen");
    expectAsLeft();
    StartAgain();
    ComeIn();
    expectAsLeft();
}

TEST_F(Carrying, TheHandKeepsUpWithEverythingThatHappensAtOnce)
{
    LookAt(chair + vec3(0, 0.3f, 0));
    player.Press("Mouse/Right");
    // No time passes between the two presses, so the second must not put the chair down again.
    player.Press("Mouse/Right");  // too much
    Play(0.5f);
    EXPECT_EQ(WhatIsHeld(), "item-chair");

    Give("item-table");
    // Lists everything carried below the player, each name followed by a space. A model left over
    // from a quick change would show up as a second name, which WhatIsHeld() could not reveal.
    const auto getShown = []
    {
        std::string shown;
        for (const PickablesScript* thing :
             PlayerScript::Instance()->object->GetComponentsInChildren<PickablesScript>())
            shown += thing->itemToPlace->itemID + ' ';
        return shown;
    };
    // Five changes within one moment, where the last one counts: key 2 is the second slot with the
    // table.
    for (const char* key : {"2", "3", "1", "9", "2"})
        player.Press(key);
    Play(0.5f);
    EXPECT_EQ(getShown(), "item-table ");
    // Two steps forth and one back make one step, from the table to the chair.
    player.Scroll(1);
    player.Scroll(1);
    player.Scroll(-1);
    EXPECT_EQ(WhatIsHeld(), "item-chair");                 // at once
    ItemSlots& hand = InventoryManager::Instance()->hand;  // somebody else exchanges the two on her way
    // Slots count from 0 here but from 1 on the keys. The chosen slot is the first, which now has
    // the table, so the hand must drop the chair it was about to show.
    hand.SetItem(0, DataManager::GetBuildItemData("item-table"), "", ItemSource::System);
    hand.SetItem(1, DataManager::GetBuildItemData("item-chair"), "", ItemSource::System);
    Play(0.5f);
    EXPECT_EQ(getShown(), "item-table ");
    // Must empty the slot as well as the hand: key 1 leads back to this slot below, and nothing
    // may appear there.
    Hand().DestroyCurrHeldItem();
    player.Press("2");
    Play(0.5f);
    EXPECT_EQ(getShown(), "item-chair ");
    player.Press("1");
    Play(0.5f);
    EXPECT_EQ(getShown(), "");
    // The hand must not be left waiting for a change that was overtaken by another.
    EXPECT_TRUE(Hand().CanPickupThrowSwitch());
}

TEST_F(Carrying, AStoryCanLetHerHoldSomethingButNotForEver)
{
    auto* const story = World::AddObject("Story")->AddComponent<GenericInteractEventScript>();
    // The event names the method as text and passes false, so the story locks the switching
    // without any code of its own.
    FromJson(*story, R"({"onInteract": [{"call": "PickupPlaceScript.SetEnableSwitchItem", "with": false}]})");
    Give("item-chair");
    // The chair has to be in her hand before this, as the lock keeps her at the current slot.
    story->Execute();
    player.Press("2");
    Play(0.5f);
    EXPECT_EQ(WhatIsHeld(), "item-chair");
    EXPECT_FALSE(player.Sees("Hotbar"));
    // Nobody calls the method with true: the change of scene alone has to lift the lock. Key 2
    // then leads to the empty second slot.
    TravelTo("School");
    EXPECT_TRUE(player.Sees("Hotbar"));
    player.Press("2");
    EXPECT_EQ(WhatIsHeld(), "");
}

TEST_F(Carrying, AThrowNeedsRoomAndEndsOnTheFloor)
{
    BuildWall();
    // One chair serves all three cases, so the two that fail must leave it in her hand and the one
    // that succeeds has to be last. The wall is 1 away from freePlace, and the first target is 0.5
    // before her feet.
    const struct
    {
        const char* what;
        vec3 feet, target;
        bool isThrown;
    } cases[] = {
        {"at her feet", beforeTable, beforeTable + vec3(0, 0, -0.5f), false},
        {"against a wall", freePlace, wall, false},
        {"into the yard", beforeTable, {1.2f, 1.2f, -3}, true},
    };
    Give("item-chair");
    for (const auto& [what, feet, target, isThrown] : cases)
    {
        SCOPED_TRACE(what);
        Stand(feet);
        LookAt(target);
        player.Press("G");
        EXPECT_EQ(WhatIsHeld(), isThrown ? "" : "item-chair");
    }
    // Counted while the chair is in flight, to show that it neither vanishes nor doubles when it
    // lands.
    const std::size_t all = CountThings();
    Play(4);
    EXPECT_EQ(CountThings(), all);
    ExpectNothingInTheAir();

    QuestManager::Instance()->isInTutorial = true;
    Give("item-chair");
    player.Press("G");
    Play(0.3f);
    EXPECT_EQ(WhatIsHeld(), "item-chair");
    EXPECT_TRUE(player.Sees("Finish the lesson first"));
}

TEST_F(Carrying, FurnitureComesToStandAgainstWallsAndTables)
{
    BuildWall();
    const vec3 atTable = table + vec3(0, 0.55f, 0.1f);
    const struct
    {
        const char* item;
        vec3 target, faces;
        // Measured along the floor, as the target's height is set to 0 for the comparison. At the
        // table the furniture has to stand before it, so more distance is allowed than at the
        // wall.
        float mostAway;  // from below the target
    } cases[] = {
        {"item-chair", wall, beforeTable, 0.35f},
        {"item-chair", atTable, table, 0.8f},
        {"item-bench", atTable, table, 0.8f},
        {"item-sofa", atTable, table, 0.8f},
    };
    // This chair stands about 0.6 from the point aimed at, just where the new furniture has to go.
    World::Destroy(FindAt(chair));
    for (const auto& [item, target, faces, mostAway] : cases)
    {
        SCOPED_TRACE(item + std::to_string(target.x));
        Give(item);
        // Fetched while it is still held, because the hand no longer knows the object once it is
        // put down.
        SceneObject* const thing = Hand().GetCurrHeldItem()->object;
        UseHandAt(target);
        EXPECT_EQ(WhatIsHeld(), "");
        EXPECT_NEAR(thing->GetPosition().y, 0, 0.01f);
        EXPECT_LT(glm::distance(thing->GetPosition(), target * vec3(1, 0, 1)), mostAway);
        // A product above 0.8 allows a turn of about 37 degrees from the exact direction.
        EXPECT_GT(glm::dot(thing->GetForward(), glm::normalize(faces - thing->GetPosition())), 0.8f);
        World::Destroy(thing);
    }
}

TEST_F(Carrying, FurnitureStandsOnFloorsAndNotOnCountersAlsoWhileThePlayerCrouches)
{
    // The stage is low and deep enough to stand on. The counter's top at 0.75 is aimed at in the
    // same way, but there the chair must end on the floor. The first slab is just 0.01 thick,
    // which the tolerance of 0.02 covers.
    const struct
    {
        const char* what;
        vec3 size;
        float expectedHeight;
    } cases[] = {
        {"floor", {0.1f, 0.01f, 0.1f}, 0},
        {"stage", {3, 0.5f, 1.8f}, 0.5f},
        {"counter", {2, 0.75f, 0.6f}, 0},
    };
    const vec3 place(-0.5f, 0, 1.6f);
    Stand(place + vec3(0, 0, 1.8f));
    for (const char* posture : {"upright", "crouched"})
    {
        for (const auto& [what, size, expectedHeight] : cases)
        {
            SCOPED_TRACE(std::string(what) + ", " + posture);
            SceneObject* const built = World::AddObject("Built");
            // Raised by half its height, so that the box starts at the floor and its top is at
            // size.y.
            built->SetPosition(place + vec3(0, size.y / 2, 0));
            built->AddComponent<BoxCollider>()->SetSize(size);
            Give("item-chair");
            SceneObject* const thing = Hand().GetCurrHeldItem()->object;
            UseHandAt(place + vec3(0, size.y, 0.1f));
            EXPECT_EQ(WhatIsHeld(), "");
            EXPECT_NEAR(thing->GetPosition().y, expectedHeight, 0.02f);
            World::Destroy(thing);
            World::Destroy(built);
        }
        // Changes the posture for the next round and gives it time to finish, since the height of
        // her eyes changes the angle at which she looks at the place.
        player.Press("Left Ctrl");
        Play(0.8f);
    }
}

TEST_F(Carrying, WhatABasketTakesInThatMomentStaysOutOfTheHand)
{
    LookAt(chair + vec3(0, 0.3f, 0));
    // She has to have the chair in view first. It then disappears with no time before the press,
    // so the hand meets a target that is gone.
    Play(0.1f);
    World::Destroy(FindAt(chair));
    player.Press("Mouse/Right");
    EXPECT_FALSE(HoldsSomething());
}

TEST_F(Carrying, AnItemThatNobodyCanCarryLeavesTheHandEmpty)
{
    BuildItem fault;
    FromJson(fault, R"({"itemID": "fault", "templatePath": "Table"})");
    InventoryManager::Instance()->hand.SetItem(0, &fault, "", ItemSource::System);
    Play(0.5f);
    EXPECT_EQ(WhatIsHeld(), "");
    // The slot was given the address of a local variable, so it is emptied before that goes out of
    // scope.
    InventoryManager::Instance()->hand.SetItem(0, nullptr, "", ItemSource::System);
}

TEST_F(Carrying, WhatHangsNeedsAWallOrACeiling)
{
    BuildItem clock;
    FromJson(
        clock,
        R"({"itemID": "clock", "itemNameID": "item-chair-name", "templatePath": "WallClock", "isWallObject": true})");
    SceneObject* const thing = World::Instantiate(*World::GetTemplate("items/Chair"), {.position = freePlace});
    // The chair's object now carries the clock's item, so whether it may stand or must hang is
    // decided by the item and not by the model.
    thing->GetComponent<PickablesScript>()->itemToPlace = &clock;
    UseHandAt(freePlace + vec3(0, 0.3f, 0));
    BuildWall();
    const vec3 roof(0.6f, 3.2f, 2.3f);
    // Neither the floor nor the ceiling will do for a wall object. A refused place leaves it in
    // her hand, ready for the next try.
    for (const vec3 wrong : {freePlace, roof})
    {
        UseHandAt(wrong);
        EXPECT_EQ(WhatIsHeld(), "clock");
    }
    UseHandAt(wall);
    EXPECT_EQ(WhatIsHeld(), "");
    EXPECT_NEAR(glm::distance(thing->GetPosition(), wall), 0, 0.2f);
    // It looks out of the wall, towards positive z, to within about 8 degrees.
    EXPECT_GT(thing->GetForward().z, 0.99f);

    Give("item-hanging-plant");
    // The second place is still on the wall, which ends at x = 1, but 1 beside the clock, so it's
    // not the clock that is in the way.
    for (const vec3 wrong : {freePlace, wall + vec3(1, 0, 0)})
    {
        UseHandAt(wrong);
        EXPECT_EQ(WhatIsHeld(), "item-hanging-plant");
    }
    UseHandAt(roof);
    EXPECT_EQ(WhatIsHeld(), "");
}

TEST_F(Carrying, WhoCannotTellRedFromGreenIsToldWhereNoRoomIs)
{
    Give("item-chair");
    // The refusal has to come in words as well, not just by colour.
    UseHandAt(PlayerScript::Instance()->object->GetPosition() + vec3(0, 0, 0.1f));  // where she stands herself
    EXPECT_EQ(WhatIsHeld(), "item-chair");
    EXPECT_TRUE(player.Sees("No room here. Try next to it!"));
}

TEST_F(Carrying, WhatStoodOnATableFallsWhenThatIsTakenAway)
{
    Put("items/Table", freePlace);
    const SceneObject* const above = Put("items/Chair", freePlace + vec3(-0.2f, 0.55f, 0));
    Play(1);
    EXPECT_NEAR(above->GetPosition().y, 0.55f, 0.01f);
    // Aims just under the table's top and to the side away from the chair, so that she takes the
    // table and not what stands on it.
    UseHandAt(freePlace + vec3(0.5f, 0.54f, 0));
    EXPECT_EQ(WhatIsHeld(), "item-table");
    Play(2);
    EXPECT_LT(above->GetPosition().y, 0.4f);
}

TEST_F(Carrying, WhatIsTakenAwayDropsAllThatStoodOnItAndNothingThatHangs)
{
    BuildWall();
    // The crates stand 0.25 before the wall, with their feet at 0, 0.34 and 0.68.
    const vec3 place = wall * vec3(1, 0, 1) + vec3(0, 0, 0.25f);
    constexpr float crate = 0.34f, halfPoster = 0.33f;
    Put("items/StockMie", place);
    const SceneObject* const middle = Put("items/StockMie", place + vec3(0, crate, 0));
    const SceneObject* const highest = Put("items/StockMie", place + vec3(0, 2 * crate, 0));
    // The poster's middle is at 0.34 + 0.33 = 0.67, so its lower edge is level with the top of the
    // lowest crate. It looks as if it stood there, and yet must stay when the crate goes.
    const vec3 hook = wall * vec3(1, 0, 1) + vec3(0.3f, crate + halfPoster, 0);
    const SceneObject* const poster = Put("items/PosterFruit", hook);
    Stand(freePlace);
    UseHandAt(place + vec3(0, 0.1f, 0.14f));
    EXPECT_EQ(WhatIsHeld(), "item-stock-mie");
    Play(2);
    // Both sink by one crate: the middle one to the floor, the highest to 0.34.
    EXPECT_NEAR(middle->GetPosition().y, 0, 0.05f);
    EXPECT_NEAR(highest->GetPosition().y, crate, 0.05f);
    // Compared exactly, since what hangs may not move at all.
    EXPECT_EQ(poster->GetPosition(), hook);
}

TEST_F(Carrying, WhatStandsBesideAThingDoesNotHoldItUp)
{
    constexpr float stoolHeight = 0.3f;
    SceneObject* const stool = Put("items/Stool", freePlace);
    SceneObject* const above = Put("items/AntiqueTheatre", freePlace + vec3(0, stoolHeight, 0));
    // Turned like this, a box along the axes around it reaches further towards the chair, which
    // stands diagonally beside it. Such a box alone would not tell whether the chair holds it up.
    above->SetAngles({0, 45, 0});
    Put("items/Chair", freePlace + vec3(0.4f, 0, 0.4f));
    Play(0.3f);
    World::Destroy(stool);
    Play(2);
    EXPECT_LT(above->GetPosition().y, 0.1f);
}

TEST_F(Carrying, WhatStandsOnAThrownTableFallsWhenThatIsElsewhere)
{
    SceneObject* const below = Put("items/Table", freePlace);
    // Lets physics move the table, as after a throw, and the second that follows lets it settle
    // before something is put on it.
    below->GetComponent<Body>()->SetKinematic(false);
    Play(1);
    const SceneObject* const above = Put("items/Sambal", freePlace + vec3(0, 0.55f, 0));
    Play(1);
    EXPECT_NEAR(above->GetPosition().y, 0.55f, 0.02f);
    // The table is moved and not picked up or destroyed, so the thing above has to notice by
    // itself that its support is gone.
    below->SetPosition(freePlace + vec3(2, 0, 0));
    Play(2);
    EXPECT_LT(above->GetPosition().y, 0.1f);
}

TEST_F(Carrying, WhatFallsOutOfTheWorldComesBack)
{
    // Starts 6 below the floor and falls on from there. It has to come back near the place above
    // which it was lost.
    SceneObject* const thing = Put("items/Sambal", freePlace - vec3(0, 6, 0));
    thing->GetComponent<Body>()->SetKinematic(false);
    Play(3);
    EXPECT_LT(glm::distance(thing->GetPosition(), freePlace), 1);
}

TEST_F(Carrying, AThrownChairGoesOnFallingAfterARestart)
{
    Give("item-chair");
    LookAt({1.2f, 1.6f, -3});
    player.Press("G");
    // Short enough that the chair is still in the air when everything is saved.
    Play(0.2f);
    OfflineDataManager::Instance()->SaveAllData();
    StartAgain();
    ComeIn();
    Play(2);
    // A chair restored at its saved height without its fall would hang there and be found by this.
    ExpectNothingInTheAir();
}

TEST_F(Carrying, EvenSmallThingsNeverSinkIntoTheFloor)
{
    std::vector<const SceneObject*> things;
    for (int i = 0; i < 100; ++i)
    {
        const vec3 place(Chance::Number(-5, 5), 0.6f, Chance::Number(-3, 3));
        things.push_back(World::Instantiate(*World::GetTemplate("items/Sambal"), {.position = place}));
        things.back()->GetComponent<Body>()->SetKinematic(false);
        // All are driven downwards at 5 with some sideways speed. They may land on furniture too,
        // so the check below has just a lower limit.
        things.back()->GetComponent<Body>()->SetVelocity({Chance::Number(-2, 2), -5, Chance::Number(-2, 2)});
    }
    Play(5);
    for (const SceneObject* thing : things)
        EXPECT_GT(thing->GetPosition().y, -0.3f);
}

TEST_F(Carrying, WhoLeavesIsToldThatThingsWillBeLost)
{
    TravelTo("School");
    Give("item-chair");
    LookAt(PlayerScript::Instance()->object->GetPosition() + vec3(0, 1, 3));
    player.Press("G");
    Play(1);
    const struct
    {
        const char* warning;
        std::function<void()> leave;
    } ways[] = {
        {"Things on the ground will be lost. Go anyway?",
         [] { World::Find<OnTriggerChangeSceneTeleport>()->Execute(); }},
        {"Things on the ground will be lost. Quit anyway?",
         [this]
         {
             player.Press("Escape");
             Play(0.3f);
             player.ClickOn("Leave");
         }},
    };
    // Quitting comes second because its menu is still open after "No", and the steps after the
    // loop go on from there.
    for (const auto& [warning, leave] : ways)
    {
        SCOPED_TRACE(warning);
        leave();
        Play(0.3f);
        EXPECT_TRUE(player.Sees(warning));
        player.ClickOn("No");
        // Long enough for a change of scene, had "No" started one.
        Play(3);
        EXPECT_EQ(World::GetSceneName(), "School");
    }
    player.ClickOn("Leave");
    Play(0.3f);
    player.ClickOn("OK");
    Play(3);
    EXPECT_EQ(World::GetSceneName(), "MainMenu");
}

TEST_F(Carrying, WhoClosesTheWindowInsteadFindsThemInHerBagHoweverFullSheIs)
{
    TravelTo("School");
    for (const char* thing : {"item-chair", "item-tooth"})
    {
        Give(thing);
        LookAt(PlayerScript::Instance()->object->GetPosition() + vec3(0, 1, 3));
        player.Press("G");
        Play(1);
    }
    // Fills the hand and the bag after the throws, so that neither has room left when the things
    // come back.
    for (ItemSlots* places : {&InventoryManager::Instance()->hand, &InventoryManager::Instance()->globalBag})
        places->AddItem(*DataManager::GetBuildItemData("item-sambal"), {.count = places->GetAmount()});
    QuitAndStartAgain();
    LoadScene("School");
    Play(0.5f);
    // The chair is added although the bag is full, while the tooth goes to the quest bag.
    EXPECT_EQ(InventoryManager::Instance()->globalBag.GetItemStock("item-chair"), 1);
    EXPECT_EQ(InventoryManager::Instance()->questBag.GetItemStock("item-tooth"), 1);  // where she can take it out again
}

TEST_F(Carrying, WhatBreaksIsGoneAWhileAfterTheThrowUnlessItIsCaught)
{
    for (const bool isCaught : {false, true})
    {
        SCOPED_TRACE(isCaught);
        Give("item-chair");
        // The reference can still be asked after the object is gone, which a plain pointer would
        // not allow.
        const Ref<SceneObject> thing = Hand().GetCurrHeldItem()->object;
        FromJson(*thing->GetComponent<PickablesScript>(), R"({"destroyOnThrowDelay": 2})");
        LookAt(beforeTable + vec3(0, 1, -3));
        player.Press("G");
        Play(1);
        // Asks the chair itself for the point, as it may have moved and tipped over in flight.
        // Without a catch 1 + 1.5 = 2.5 seconds pass, more than the delay of 2. With one it's
        // about 2.9, so the catch must have stopped the countdown.
        if (isCaught)
            UseHandAt(thing->ToWorld({0, 0.3f, 0}));
        Play(1.5f);
        EXPECT_EQ(thing.WasDestroyed(), !isCaught);
    }
}

TEST_F(Carrying, FingersHaveAButtonForEverythingThatTheHandCanDoNow)
{
    // Set before the restart, so that the game starts as on a phone.
    Platform::isPhone = true;
    StartAgain();
    ComeIn();
    EXPECT_TRUE(player.Sees("Punch"));
    EXPECT_FALSE(player.Sees("Throw"));
    Give("item-chair");
    EXPECT_FALSE(player.Sees("Punch"));
    // The second place is empty, so choosing it empties the hand, and the first brings the chair
    // back.
    player.TapOn("Place 2");
    EXPECT_EQ(WhatIsHeld(), "");
    player.TapOn("Place 1");
    Play(0.5f);
    player.TapOn("Turn");
    // The same button also puts down what is held.
    player.TapOn("Take");
    EXPECT_EQ(WhatIsHeld(), "");
    Give("item-chair");
    player.TapOn("Throw");
    EXPECT_EQ(WhatIsHeld(), "");
}
}  // namespace
