/*
 * Moves things between bag, hand and chests as a player would, by mouse, finger, gamepad and keys,
 * and then looks into the slots themselves. Tests put items straight into slots, open a screen,
 * find the button that shows a slot and act on its place. Two tests restart the game to see that
 * chests keep their contents, each under its own scene or ID. Since buttons belong to an open
 * screen, a place has to be looked up after the screen was opened.
 */
#include "game/core/items/DataManager.h"
#include "game/interaction/PickablesScript.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/Chest.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ui/ItemSlotButton.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec2;

namespace
{
class BagScreen : public PlayedGame
{
protected:
    BagScreen() { ComeTo("Canteen"); }

    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
        // Not each scene needs to have such an object, hence the question before it is switched
        // off.
        if (SceneObject* const people = World::FindObject("People"))
            people->SetActive(false);  // nobody is in her way
    }

    void OpenBag()
    {
        player.Press("Tab");
        Play(0.5f);
    }

    void OpenChest()
    {
        const SceneObject& chest = *GetChest().object;
        // The spot is given in the chest's own space, 1.2 in front of it, so it fits however the
        // chest is turned. From one above she is lowered to the ground.
        PlayerScript::Instance()->TeleportPlayer(chest.ToWorld({0, 1, 1.2f}), {}, false, /*snapToGround*/ true);
        LookAt(chest.ToWorld({0, 0.3f, 0}));
        // Seeing the prompt proves that she stands and looks right; without it E would open
        // nothing and later steps would fail for no clear reason.
        EXPECT_TRUE(player.Sees("Open the chest"));
        player.Press("E");
        Play(0.5f);
    }

    void Close()
    {
        player.Press("Escape");
        Play(0.5f);
    }

    static Chest& GetChest() { return *World::Find<Chest>(); }
    static InventoryManager& GetBags() { return *InventoryManager::Instance(); }

    static ItemSlotButton& GetButton(ItemSlots& slots, int slot)
    {
        std::vector<ItemSlotButton*> buttons = World::FindAll<ItemSlotButton>();
        // A slot is known by its container and its number together, as the bag, the hand and a
        // chest each have a slot 0. Some button has to show the slot at this moment, because the
        // result is used without asking.
        return **std::ranges::find(buttons, ItemPlace{&slots, slot}, &ItemSlotButton::place);
    }
    static vec2 PlaceOf(ItemSlots& slots, int slot) { return GetButton(slots, slot).object->GetPosition(); }

    static std::string GetColorOf(const ItemSlots& slots, int slot)
    {
        // For chairs the properties are nothing but the colour, which serves here to tell one
        // chair from another.
        return slots.GetItemRuntime(slot)->ItemProperties;
    }

    // Looked up once the game of the base class is there. The slots hold a pointer to this very
    // item, so the tests compare addresses.
    const BuildItem& chair = *DataManager::GetBuildItemData("item-chair");
};

TEST_F(BagScreen, BringsAChairIntoTheHandWithEveryDevice)
{
    ItemSlots &bag = GetBags().globalBag, &hand = GetBags().hand;
    const struct
    {
        const char* device;
        std::function<void()> bring;
    } ways[] = {
        {"gamepad",
         [&]
         {
             player.Press("Gamepad/A");
             // Four rows down lead from the first slot of the bag to the hand; the first A takes
             // the chair and the second lays it down.
             for (int row = 0; row < 4; ++row)
                 player.Press("Gamepad/D-pad Down");
             player.Press("Gamepad/A");
         }},
        {"mouse", [&] { player.Drag(PlaceOf(bag, 0), PlaceOf(hand, 0)); }},
        {"clicks",
         [&]
         {
             player.Click(PlaceOf(bag, 0));
             player.Click(PlaceOf(hand, 0));
         }},
        {"finger",
         [&]
         {
             const vec2 from = PlaceOf(bag, 0), to = PlaceOf(hand, 0);
             player.Touch(1, from);
             // A finger has to be seen moving: it goes down, passes the middle and arrives before
             // it is lifted.
             player.Touch(1, (from + to) / 2.0f);
             player.Touch(1, to);
             player.Lift(1, to);
         }},
    };
    for (const auto& [device, bring] : ways)
    {
        SCOPED_TRACE(device);
        // Each way starts anew, with the chair in the bag and an empty hand; otherwise the second
        // one would find the work already done.
        bag.SetItem(0, &chair, "sky", ItemSource::System);
        hand.SetItem(0, nullptr, "", ItemSource::System);
        OpenBag();
        // The places are looked up inside this call, now that the bag is open.
        bring();
        Close();
        EXPECT_FALSE(bag.HasItem("item-chair"));
        const PickablesScript* const held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
        ASSERT_TRUE(held);
        // It is not enough that the slot changed: she must really hold the chair, and its colour
        // must have come along.
        EXPECT_EQ(held->itemToPlace, &chair);
        EXPECT_EQ(GetColorOf(hand, 0), "sky");
    }
}

TEST_F(BagScreen, LeadsToAllPagesHoweverManyThereAre)
{
    // So many slots make more page buttons than fit at once, so the last ones are reached by
    // scrolling.
    GetBags().globalBag.SetAmount(400);
    OpenBag();
    player.ClickOn("1");
    player.Scroll(-20);
    Play(1);
    EXPECT_GT(World::FindObject("Quest bag")->GetPosition().y, 0);  // still in the window
    player.ClickOn("📜");
    EXPECT_TRUE(player.Sees("📜 For quests"));
}

TEST_F(BagScreen, IsClosedByTheKeyThatOpensIt)
{
    // Opened and closed twice with each key, so that a key which works only the first time is
    // noticed.
    for (const char* key : {"Tab", "Gamepad/View"})
        for (const bool isOpen : {true, false, true, false})
        {
            player.Press(key);
            Play(0.5f);
            EXPECT_EQ(player.Sees("My things"), isOpen) << key;
        }
}

TEST_F(BagScreen, TellsWhatLiesThereAndMovesItToOtherPages)
{
    ItemSlots& bag = GetBags().globalBag;
    OpenBag();
    EXPECT_TRUE(player.Sees("Nothing"));
    bag.SetItem(2, &chair, "", ItemSource::System);
    player.Point(PlaceOf(bag, 2));
    PlayFrame();
    EXPECT_TRUE(player.Sees("Wooden Chair"));
    EXPECT_FALSE(player.Sees("Nothing"));

    player.Drag(PlaceOf(bag, 2), {5, 5});  // to no place at all
    EXPECT_EQ(bag.GetItemStock("item-chair"), 1);
    // One click takes the chair, the page is changed with it, and the next click lays it down in
    // slot 99.
    player.Click(PlaceOf(bag, 2));
    player.Press("3");
    player.Click(PlaceOf(bag, 99));
    EXPECT_EQ(bag.GetItemRuntime(99)->ItemData, &chair);

    player.Click(PlaceOf(bag, 99));
    Close();  // which forgets that
    OpenBag();
    player.Click(PlaceOf(bag, 98));
    // Had the bag remembered the chair taken before it was closed, the click on slot 98 would have
    // moved it there.
    EXPECT_EQ(bag.GetItemRuntime(99)->ItemData, &chair);
    player.ClickOn("Kind");
    // Sorting stays within the page: the only chair goes from 99 to 72, not to slot 0 at the front
    // of the bag.
    EXPECT_EQ(bag.GetItemRuntime(72)->ItemData, &chair);
}

TEST_F(BagScreen, ShowsHowStrongTheMonsterInAJarIs)
{
    // The strength is the second part between the bars and must be a whole number: 3 gives III,
    // while "3rd" or a missing part gives no note. A third part replaces the number by a dash, and
    // what is no jar has no note whatever its properties say.
    const struct
    {
        ItemBagType type;
        const char *properties, *note;
    } cases[] = {{ItemBagType::Jar, "kappa|3", "III"},
                 {ItemBagType::Jar, "kappa|7|sleeps", "-"},
                 {ItemBagType::Jar, "kappa|3rd", ""},
                 {ItemBagType::Jar, "3", ""},
                 {ItemBagType::Stone, "kappa|3", ""}};
    ItemSlots& bag = GetBags().globalBag;
    OpenBag();
    for (const auto& [type, properties, note] : cases)
    {
        SCOPED_TRACE(properties);
        BuildItem thing;
        thing.itemBagType = type;
        bag.SetItem(0, &thing, properties, ItemSource::System);
        PlayFrame();
        EXPECT_EQ(GetButton(bag, 0).note, note);
        // The slot points to a thing that ends with this turn of the loop, so it has to be emptied
        // first.
        bag.SetItem(0, nullptr, "", ItemSource::System);
    }
}

TEST_F(BagScreen, KeepsInEachChestWhatWasPutThere)
{
    ItemSlots& bag = GetBags().globalBag;
    const char* const colors[] = {"red", "sky"};
    for (int slot : {0, 1})
        bag.SetItem(slot, &chair, colors[slot], ItemSource::System);

    OpenBag();
    player.Press("4");  // the quest bag, which nobody sees beside a chest
    Close();
    OpenChest();
    // Slot 11 rather than the first one, so that the place is seen to be kept as well as the
    // chair.
    player.Drag(PlaceOf(bag, 0), PlaceOf(GetChest().slots, 11));
    Close();
    OfflineDataManager::Instance()->SaveAllData();
    ComeTo("Village");
    OpenChest();
    // The chest in the village is another one and must not show what lies in the canteen's.
    EXPECT_FALSE(GetChest().slots.HasItem("item-chair"));
    player.Drag(PlaceOf(bag, 1), PlaceOf(GetChest().slots, 0));
    Close();
    OfflineDataManager::Instance()->SaveAllData();

    StartAgain();
    ComeTo("Canteen");
    // Both chairs are in chests, and the restart must not bring them back into the bag too.
    EXPECT_FALSE(GetBags().globalBag.HasItem("item-chair"));
    EXPECT_EQ(GetColorOf(GetChest().slots, 11), "red");
    ComeTo("Village");
    EXPECT_EQ(GetColorOf(GetChest().slots, 0), "sky");
}

TEST_F(BagScreen, FindsWhatLiesInAChestThatAppearsLaterThanItsScene)
{
    const auto addChest = [this]
    {
        auto* const added = World::Instantiate(*World::GetTemplate("things/Chest"))->GetComponent<Chest>();
        // The ID is set before the chest lives through its first frame, and it is the same after
        // the restart, for this is what joins the chest to its saved contents.
        added->chestID = "chest-late";
        // Saving at once, while the new chest is still empty, must not overwrite what was stored
        // under its ID.
        OfflineDataManager::Instance()->SaveAllData();
        PlayFrame();
        return added;
    };
    addChest()->slots.SetItem(3, &chair, "red", ItemSource::System);
    OfflineDataManager::Instance()->SaveAllData();
    StartAgain();
    ComeTo("Canteen");
    EXPECT_EQ(GetColorOf(addChest()->slots, 3), "red");
}
}  // namespace
