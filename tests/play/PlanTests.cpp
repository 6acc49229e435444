/*
 * Buys, improves and pays for things on the plan of the canteen, by mouse, key and gamepad, and
 * checks money, tiers and the look of the building. Each test begins with the plan open, as the
 * fixture's constructor leaves it. Many clicks come twice, because one answer must buy one thing,
 * and several tests quit and come back to see what was saved. While the plan is open, the game's
 * time stands still.
 */
#include "engine/models/ModelView.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Element.h"
#include "engine/ui/Screens.h"
#include "game/canteen/OnTriggerBlueprint.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/Layer.h"
#include "game/core/items/BuildItem.h"
#include "game/core/items/DataManager.h"
#include "game/extensions/TrashManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
/// The player stands before the plan of her canteen.
class Plan : public PlayedGame
{
protected:
    // Leaves the work to ComeIn, which LeaveAndComeBack needs as well. ASSERT_TRUE returns from
    // its function, so it cannot stand in a constructor itself.
    Plan() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        StandAt({4.4f, 0.8f, 4}, {5.9f, 1.5f, 4});
        OpenPlan();
    }
    // Needs the player before the plan with no other screen open. If this fails while the fixture
    // is being built, the test itself does not run.
    void OpenPlan()
    {
        player.Press("E");
        Play(0.3f);
        ASSERT_TRUE(player.Sees("The Plan"));
    }
    // The scene is loaded anew, so stands and objects have to be looked up again afterwards.
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    /// Two clicks in two frames, whatever the first one has changed.
    void ClickOnTwice(const std::string& button)
    {
        // The place is worked out once, so the second click hits the same pixel even if something
        // else is there by then. An object's position is that of its pivot: with pivot 0, a size
        // of 100 × 40 and 2 pixels per unit, the middle is 100 and 40 pixels further on.
        const auto& element = *World::FindObject(button)->GetComponent<Element>();
        const glm::vec2 corner(element.object->GetPosition());
        const glm::vec2 place = corner + (0.5f - element.pivot) * element.size * Screens::GetPixelsPerUnit();
        player.Click(place);
        player.Click(place);
        Play(0.3f);
    }

    // Puts a thing where the player's own placed things are kept and tells it that it was placed,
    // as if she had done it.
    static SceneObject* Put(const std::string& item, glm::vec3 place)
    {
        SceneObject* const thing =
            World::Instantiate(*DataManager::GetBuildItemData(item)->GetTemplate(),
                               {.parent = PlacedObjectStorage::Instance()->object, .position = place});
        thing->GetComponent<PickablesScript>()->Placed();
        return thing;
    }

    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static void SetMoney(float amount) { GameManager::Instance()->SetCurrency(CurrencyType::Lp, amount); }
    static StandScript& GetStand(const std::string& id) { return *StandManager::Instance()->GetStand(id); }
};

TEST_F(Plan, AStandIsMadeBetterOnceForEachYes)
{
    const StandScript& fritters = GetStand("stand-gorengan");
    const float price = fritters.GetNextTier().upgradePrice.GetBuyPrice();
    // One short of the price: no question may appear, and the plan has to stay open.
    SetMoney(price - 1);
    ClickOnTwice("Upgrade");
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
    EXPECT_TRUE(player.Sees("The Plan"));

    SetMoney(price * 10);
    // Escape answers the question with no, so the stand keeps its tier although there is money
    // enough.
    player.ClickOn("Upgrade");
    Play(0.3f);
    player.Press("Escape");
    Play(0.3f);
    EXPECT_EQ(fritters.currTier, 0);

    // Four clicks, one purchase: the second Yes must not buy the next tier too. Of ten prices nine
    // are left.
    ClickOnTwice("Upgrade");
    ClickOnTwice("Question/Frame/Yes");
    EXPECT_EQ(fritters.currTier, 1);
    EXPECT_EQ(GetMoney(), price * 9);
    EXPECT_TRUE(player.Sees("Needs canteen level 3"));

    LeaveAndComeBack();
    EXPECT_EQ(GetStand("stand-gorengan").currTier, 1);
    EXPECT_EQ(GetMoney(), price * 9);
}

TEST_F(Plan, StandsAreOpenedWithAGamepadWhenTheCanteenIsKnownWellEnough)
{
    player.ClickOn("Noodles");
    PlayFrame();
    EXPECT_TRUE(player.Sees("Needs canteen level 3"));

    const StandScript& juice = GetStand("stand-blender");
    const float price = juice.GetNextTier().upgradePrice.GetBuyPrice();
    // Exactly the price, so the last check also shows that nothing else was charged.
    SetMoney(price);
    player.ClickOn("Fritters");
    // The buttons start from the stand clicked above and follow the layout of the plan; whoever
    // moves its buttons has to change this path.
    for (const char* button :
         {"D-pad Down", "D-pad Right", "A", "D-pad Right", "D-pad Right", "D-pad Right", "A", "D-pad Right", "A"})
    {
        player.Press("Gamepad/" + std::string(button));
        Play(0.3f);
    }
    EXPECT_EQ(juice.currTier, 0);
    EXPECT_GT(juice.stockAmount, 0);
    EXPECT_EQ(GetMoney(), 0);
}

TEST_F(Plan, OpensWithWhoeverWaitsForWages)
{
    EXPECT_FALSE(player.Sees("Pay"));
    // The plan picks its stand as it opens, so it has to be closed before the staff run out of
    // time.
    player.Press("Escape");
    Play(0.3f);
    GetStand("stand-bakso").staffRemainingDur = 0;
    OpenPlan();
    EXPECT_TRUE(player.Sees("Pay"));
}

TEST_F(Plan, StaffArePaidForAnHourAtMost)
{
    StandScript& fritters = GetStand("stand-gorengan");
    const float wage = fritters.data->staffPayPrice;
    EXPECT_FALSE(player.Sees("Pay"));

    fritters.isStaffUnlocked = true;
    // 200 seconds short of the hour. Paying costs a whole wage but fills up to 3600 and no
    // further, and the second click must not take the other wage.
    fritters.staffRemainingDur = 3400;
    SetMoney(wage * 2);
    player.Press("Escape");
    Play(0.5f);
    OpenPlan();
    ClickOnTwice("Pay");
    EXPECT_EQ(fritters.staffRemainingDur, 3600);
    EXPECT_EQ(GetMoney(), wage);
    EXPECT_TRUE(player.Sees("Wages are paid up"));
}

TEST_F(Plan, TheCanteenKeepsTheLookThatIsChosen)
{
    const auto findBuilding = [] { return World::FindObject("Hall/Building")->GetComponent<ModelView>()->GetModel(); };
    const std::string wood = findBuilding();
    player.ClickOn("Canteen");
    player.ClickOn("Batik Garden");
    Play(0.3f);
    EXPECT_TRUE(player.Sees("You can't buy this yet"));

    // The look costs 3000000, so 40000 is left. Buying it does not put it up yet.
    SetMoney(3040000);
    player.ClickOn("Batik Garden");
    Play(0.3f);
    ClickOnTwice("Question/Frame/Yes");
    EXPECT_EQ(GetMoney(), 40000);
    EXPECT_EQ(findBuilding(), wood);
    // The first click puts up the look that is now hers; the second must not take it down again.
    player.ClickOn("Batik Garden");
    player.ClickOn("Batik Garden");
    const std::string batik = findBuilding();
    EXPECT_NE(batik, wood);

    LeaveAndComeBack();
    EXPECT_EQ(findBuilding(), batik);
    player.ClickOn("Canteen");
    // Going back to a look she owns costs nothing.
    player.ClickOn("Good Old Wood");
    Play(0.1f);
    EXPECT_EQ(findBuilding(), wood);
    EXPECT_EQ(GetMoney(), 40000);
}

TEST_F(Plan, ALampHangsFromTheCeilingOfEachLook)
{
    // Looks straight up from 1.7 for at most 4. The value throws if no ceiling is hit there.
    const auto findCeiling = [] {
        return Physics::CastRay({-0.9f, 1.7f, 3.2f}, {0, 1, 0}, 4, fixedLayers).value().point;
    };
    const float wood = findCeiling().y;
    const SceneObject& lamp = *Put("item-lamp", findCeiling());
    player.ClickOn("Canteen");
    player.ClickOn("Lunch in Space");
    Play(0.1f);
    // The other ceiling is lower at this spot, so a lamp that stayed where it was would stick in
    // it or above it. It has to move along with the ceiling, and back up again.
    EXPECT_LT(findCeiling().y, wood - 0.1f);
    EXPECT_NEAR(lamp.GetPosition().y, findCeiling().y, 0.01f);
    player.ClickOn("Good Old Wood");
    EXPECT_NEAR(lamp.GetPosition().y, wood, 0.01f);
}

TEST_F(Plan, NothingDearIsBoughtByADoubleClick)
{
    SetMoney(3000000);
    player.ClickOn("Canteen");
    player.ClickOn("Batik Garden");
    // Return comes together with the question and must not answer it. Half a second later the same
    // key buys, and the money, which is just enough, is gone.
    player.Press("Return");
    Play(0.5f);
    EXPECT_EQ(GetMoney(), 3000000);
    player.Press("Return");  // now she has read it
    EXPECT_EQ(GetMoney(), 0);
}

TEST_F(Plan, TheCanteenGrowsByWhatIsBought)
{
    const auto stands = [](const std::string& part) { return World::FindObject(part)->IsActive(); };
    EXPECT_TRUE(stands("Side hall"));
    EXPECT_FALSE(stands("Terrace"));
    SetMoney(60000);
    player.ClickOn("Canteen");
    player.ClickOn("Terrace");
    Play(0.3f);
    // The terrace costs 25000, so 60000 - 25000 = 35000 is left, even with two clicks on Yes.
    ClickOnTwice("Question/Frame/Yes");
    player.ClickOn("Terrace");  // which is hers now
    Play(0.3f);
    EXPECT_FALSE(player.Sees("Buy it"));

    LeaveAndComeBack();
    EXPECT_TRUE(stands("Terrace"));
    EXPECT_FALSE(stands("Plot of the terrace"));
    EXPECT_EQ(GetMoney(), 35000);
}

TEST_F(Plan, NothingIsBuriedUnderWhatIsBuilt)
{
    // The ground outside lies 0.16 below the floor of the terrace. What stands there has to rise
    // with it: the litter from -0.16 to 0, and the radio from 0.39 to 0.55, so that it still
    // stands on the table.
    constexpr float ground = -0.16f, tableTop = 0.55f;
    // Asked for anew each time, because after the new start the litter is another object.
    const auto litter = [] { return TrashManager::Instance()->GetTrashGameobject(); };
    Put("item-trash", {6, ground, -5.5f});
    Put("item-table", {8, ground, -5.5f});
    const SceneObject& radio = *Put("item-radio", {8, ground + tableTop, -5.5f});
    SetMoney(25000);
    player.ClickOn("Canteen");
    player.ClickOn("Terrace");
    Play(0.3f);
    player.ClickOn("Buy it");
    EXPECT_NEAR(litter()->GetPosition().y, 0, 0.01f);
    EXPECT_NEAR(radio.GetPosition().y, tableTop, 0.01f);
    LeaveAndComeBack();
    EXPECT_NEAR(litter()->GetPosition().y, 0, 0.01f);
}

TEST_F(Plan, OpensAgainWhileItCloses)
{
    // No frame passes between closing and opening again. The end of the first must not undo the
    // second, so plan, preview and halted time all have to be there after a second; the next
    // Escape ends all three.
    player.Press("Escape");
    World::Find<OnTriggerBlueprint>()->Execute();
    Play(1);
    EXPECT_TRUE(player.Sees("The Plan"));
    EXPECT_TRUE(World::FindObject("Plan/Preview")->IsActive());
    EXPECT_EQ(Time::scale, 0);
    player.Press("Escape");
    Play(1);
    EXPECT_FALSE(player.Sees("The Plan"));
    EXPECT_FALSE(World::FindObject("Plan/Preview")->IsActive());
    EXPECT_EQ(Time::scale, 1);
}

TEST_F(Plan, DoesNotCloseBelowAQuestion)
{
    SetMoney(10000);
    // Both clicks are made before the question is on the screen. Once it is open, the plan below
    // it has to ignore Close.
    PlayerHands twoThumbs;  // in one frame
    twoThumbs.ClickOn("Upgrade");
    twoThumbs.ClickOn("Close");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Buy it"));
    EXPECT_TRUE(player.Sees("The Plan"));
}

TEST_F(Plan, MayCloseBeforeSheHasAnswered)
{
    const StandScript& fritters = GetStand("stand-gorengan");
    SetMoney(10000);
    player.ClickOn("Upgrade");
    Play(0.3f);
    // Closes the plan from the code while the question is still open. The answer has to count all
    // the same, and time has to run again once both are gone.
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    Play(0.5f);
    player.ClickOn("Buy it");
    Play(0.5f);
    EXPECT_EQ(fritters.currTier, 1);
    EXPECT_EQ(Time::scale, 1);
}
}  // namespace
