/*
 * Tests the places of a container: filling and emptying them, exchanging things between two
 * containers, sorting a range and loading a save. Read turns the places into a short text, so that
 * one comparison checks the contents and their order together. The fixture's bag also writes down
 * the number of each slot it reports as changed.
 */
#include "game/core/items/DataManager.h"
#include "game/inventory/ItemSlots.h"
#include "game/inventory/ItemSort.h"
#include "game/save/SavedItems.h"
#include "tests/GameTest.h"

namespace
{
using enum InventoryContainer;

class ItemSlotsTest : public GameTest
{
protected:
    ItemSlotsTest()
    {
        bag.OnChanged.Add(&bag, [this](int slot, ItemSource) { changes += std::to_string(slot) + ' '; });
    }

    /// "chair . ball": a dot for each place without a thing.
    static std::string Read(const ItemSlots& slots)
    {
        std::string text;
        for (int slot = 0; slot < slots.GetAmount(); ++slot)
        {
            const BuildItem* const item = slots.GetItemRuntime(slot)->ItemData;
            // The part after the first dash is kept, so "item-chair" reads "chair". An ID without
            // a dash stays whole, because npos + 1 is 0.
            text += (slot ? " " : "") + (item ? item->itemID.substr(item->itemID.find('-') + 1) : ".");
        }
        return text;
    }

    const BuildItem& chair = *DataManager::GetBuildItemData("item-chair");
    const BuildItem& ball = *DataManager::GetBuildItemData("item-ball");
    const BuildItem& cat = *DataManager::GetBuildItemData("item-cat");  // somebody has asked for it
    ItemSlots bag{GlobalBag, 5};
    std::string changes;
};

TEST_F(ItemSlotsTest, TakeWhatFindsRoomAndGiveWhatIsThere)
{
    bag.SetItem(1, &ball, "", ItemSource::System);
    // From here on the string holds what the adding reports, without the ball that was put there
    // as preparation.
    changes.clear();
    EXPECT_EQ(bag.AddItem(chair, {.count = 0}), 0);
    // The chairs go around the ball in slot 1, into 0, 2 and 3. Slot 4 stays free, which is room
    // for one thing but not for two.
    EXPECT_EQ(bag.AddItem(chair, {.count = 3, .properties = "red"}), 3);
    EXPECT_EQ(Read(bag), "chair ball chair chair .");
    EXPECT_FALSE(bag.CheckInventoryIsFull());
    EXPECT_TRUE(bag.CheckInventoryIsFull(2));
    // Too many things are not refused as a whole: one of the two balls goes into slot 4, and the
    // result tells how many found room.
    EXPECT_EQ(bag.AddItem(ball, {.count = 2}), 1);
    EXPECT_EQ(changes, "0 2 3 4 ");

    // Removal begins at the lowest slot, so the chairs in 0 and 2 go and the one in 3 stays. The
    // next call asks for two again and gets the one that is left.
    EXPECT_EQ(bag.DestroyItem("item-chair", 2), 2);
    EXPECT_EQ(Read(bag), ". ball . chair ball");
    EXPECT_EQ(bag.DestroyItem("item-chair", 2), 1);
    EXPECT_FALSE(bag.HasItem("item-chair"));
    EXPECT_EQ(bag.GetItemStock("item-ball"), 2);
}

TEST_F(ItemSlotsTest, LetThingsChangePlacesOnlyWhereTheyMayLie)
{
    // A move is an exchange, so both things must be allowed in their new place. A chair from the
    // bag can't go to a hand with the cat, since the cat would land in the bag. The cat may pass
    // between the quest bag and the global bag both ways, but neither move within the global bag
    // nor come there from the hand.
    const struct
    {
        InventoryContainer from;
        const BuildItem* moved;
        InventoryContainer to;
        const BuildItem* there;
        bool isAllowed;
    } cases[] = {
        {GlobalBag, &chair, GlobalBag, &ball, true},  {GlobalBag, &chair, Hand, nullptr, true},
        {GlobalBag, &cat, GlobalBag, nullptr, false}, {Hand, &cat, GlobalBag, nullptr, false},
        {GlobalBag, &chair, Hand, &cat, false},       {Hand, &cat, Hand, &chair, true},
        {QuestBag, &cat, Hand, nullptr, true},        {QuestBag, &cat, GlobalBag, nullptr, true},
        {GlobalBag, &cat, QuestBag, nullptr, true},   {QuestBag, &cat, Hand, &chair, false},
        {Hand, &chair, QuestBag, nullptr, false},     {QuestBag, &cat, Chest, nullptr, false},
        {Chest, &chair, QuestBag, nullptr, false},    {Chest, &chair, Chest, &ball, true},
        {Chest, &chair, GlobalBag, &ball, true},      {Hand, &chair, Chest, nullptr, true},
        {Hand, &cat, Chest, nullptr, false},          {Chest, &chair, Hand, &cat, false},
    };
    for (const auto& [fromContainer, moved, toContainer, there, isAllowed] : cases)
    {
        ItemSlots from(fromContainer, 1), to(toContainer, 1);
        from.SetItem(0, moved, "of this one", ItemSource::System);
        to.SetItem(0, there, "", ItemSource::System);
        const std::string before = Read(from) + " to " + Read(to);
        SCOPED_TRACE(before);
        EXPECT_EQ(ItemSlots::MoveItem(from, 0, to, 0), isAllowed);
        // After an exchange the containers are read the other way round, which must give the old
        // text: "chair to ball" becomes ball in from and chair in to, and so reads "chair to ball"
        // again. A refused move must leave both as they were.
        EXPECT_EQ(isAllowed ? Read(to) + " to " + Read(from) : Read(from) + " to " + Read(to), before);
        // The properties belong to the moved thing and have to go along with it, or stay with it
        // if it is refused.
        EXPECT_EQ((isAllowed ? to : from).GetItemRuntime(0)->ItemProperties, "of this one");
    }
    bag.AddItem(chair);
    // The bag has the slots 0 to 4, so these are the nearest numbers outside, tried both as target
    // and as source.
    for (const int missing : {-1, 5})
        EXPECT_FALSE(ItemSlots::MoveItem(bag, 0, bag, missing) || ItemSlots::MoveItem(bag, missing, bag, 0));
    EXPECT_EQ(Read(bag), "chair . . . .");
}

TEST_F(ItemSlotsTest, AreSortedPageByPage)
{
    BuildItem jar, stone;
    jar.itemID = "a-jar";
    jar.itemBagType = ItemBagType::Jar;
    jar.itemRarity = ItemRarity::Epic;
    stone.itemID = "a-stone";
    stone.itemNameID = "item-cat-name";  // Orange Cat
    stone.itemBagType = ItemBagType::Stone;
    stone.itemRarity = ItemRarity::Legendary;
    const struct
    {
        const BuildItem* item;
        const char* properties;
    } things[] = {{&ball, ""},  {&ball, ""},  {&jar, "kappa"},   {nullptr, ""}, {&jar, ""},
                  {&stone, ""}, {&chair, ""}, {&jar, "hantu|2"}, {nullptr, ""}, {&stone, ""}};
    // Empty places go to the end in each order. Among the jars, sorting by type or name puts the
    // properties in falling order: kappa, hantu|2, none. Sorting by rarity leaves them as they
    // lay: kappa, none, hantu|2.
    const struct
    {
        ItemSortType by;
        const char* order;
    } cases[] = {
        {ItemSortType::ItemType, "chair ball stone jar:kappa jar:hantu|2 jar . ."},
        {ItemSortType::ItemName, "chair stone ball jar:kappa jar:hantu|2 jar . ."},  // from Z to A
        {ItemSortType::ItemRarity, "stone jar:kappa jar jar:hantu|2 chair ball . ."},
    };
    for (const auto& [by, order] : cases)
    {
        ItemSlots page(GlobalBag, 10);
        for (int slot = 0; slot < 10; ++slot)
            page.SetItem(slot, things[slot].item, things[slot].properties, ItemSource::System);
        // The end is not included: slots 1 to 8 are sorted, while the ball in 0 and the stone in 9
        // must stay, as if they lay on other pages.
        page.SortItem(by, 1, 9);

        std::string read;
        for (int slot = 1; slot < 9; ++slot)
        {
            const ItemDataRuntime& place = *page.GetItemRuntime(slot);
            const std::string id = place.ItemData ? place.ItemData->itemID : "-.";
            read += (slot > 1 ? " " : "") + id.substr(id.find('-') + 1);
            if (!place.ItemProperties.empty())
                read += ':' + place.ItemProperties;
        }
        EXPECT_EQ(read, order);
        EXPECT_EQ(page.GetItemRuntime(0)->ItemData, &ball);
        EXPECT_EQ(page.GetItemRuntime(9)->ItemData, &stone);
    }
}

TEST_F(ItemSlotsTest, FindAPlaceForAllThatIsSaved)
{
    // The number is the saved slot. The chair gets its slot 2, and the unknown thing is dropped,
    // which leaves 0 free. The ball from 5, the cat from the taken 2 and the ball from -1 go where
    // there is room: 0, 1 and a fourth place by which the chest of three grows.
    const std::vector<ItemDataWithPropertiesSaveData> saved{{{{"item-ball"}, 5}, ""},
                                                            {{{"item-chair"}, 2}, "red"},
                                                            {{{"item-of-tomorrow"}, 0}, ""},
                                                            {{{"item-cat"}, 2}, ""},
                                                            {{{"item-ball"}, -1}, ""}};
    ItemSlots chest(Chest, 3);
    chest.LoadListItem(saved);
    EXPECT_EQ(Read(chest), "ball cat chair ball");
    EXPECT_EQ(chest.GetItemRuntime(2)->ItemProperties, "red");
}
}  // namespace
