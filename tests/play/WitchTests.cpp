/*
 * Hands a character the things she wishes for, one wish after another, and checks the presents,
 * the saved progress and the final reward. The progress lives in witchCurrRequestedIdx of the
 * OfflineDataManager, so a test can begin at a later wish by setting it before ComeTo loads the
 * scene. StartAgain followed by ComeTo shows what survives a restart.
 */
#include "game/activities/board/MadingManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/pets/PetDataManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Si Lambat wishes for eight things, and thanks for each when the next one has come.
class Witch : public PlayedGame
{
protected:
    // Done in the constructor, so the quest is on record before a test loads its first scene.
    Witch() { FindOrAdd<&Quest_Data::questID>(Record().questDataList, "Story3-32") = {"Story3-32", 1, true}; }

    static OfflineDataManager& Record() { return *OfflineDataManager::Instance(); }
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
    /// The last one is thanked for.
    void Give(const std::string& itemID, int amount)
    {
        // Looked up in each call, because a restart between two calls replaces the scene's
        // objects.
        const SceneObject& her = *World::FindObject("Si Lambat's wishes/silambat");
        for (int i = 0; i < amount; ++i)
        {
            Hold(itemID);
            StandAt(her.ToWorld({0, 0, 1.4f}), her.ToWorld({0, 1, 0}));
            Play(0.3f);
            Use(her.ToWorld({0, 1, 0}), "Give it to her");
            Play(0.3f);
            // An empty hand is the sign that she took the item; it is checked for each piece,
            // while HearOut comes once after the last.
            EXPECT_FALSE(HoldsSomething());
        }
        HearOut();
    }
};

TEST_F(Witch, GetsEightWishesAndTheVillageABus)
{
    ComeTo("Village");
    TalkTo("Si Lambat's wishes/silambat", "3");
    TakePicture("0");

    struct Wish
    {
        const char* item;
        int amount;
        const char* present;  // "": something else
    };
    constexpr Wish wishes[] = {{"item-seed", 3, "item-pot-plant"},
                               {"item-fertiliser", 2, "item-sambal"},
                               {"item-ice-tea", 2, "item-hanging-plant"},
                               {"item-pet-food", 3, "item-lantern"},
                               {"item-battery", 1, ""},
                               {"item-chair", 2, "item-batik"},
                               {"item-flowers", 1, ""},
                               {"item-poster-queue", 1, ""}};
    int number = 0;
    for (const auto& [item, amount, present] : wishes)
    {
        SCOPED_TRACE(item);
        int left = amount;
        // The fourth wish, three times pet food, is split by a restart: two before it and one
        // after. It is fulfilled only if the two were remembered.
        if (++number == 4)
        {
            Give(item, 2);
            left = 1;
            StartAgain();
            ComeTo("Village");
        }
        Give(item, left);
        // An empty present skips the check in the bag; what comes of such wishes is looked at
        // after the loop.
        EXPECT_TRUE(!*present || HasOnHer(present));
        TakePicture(item);
    }
    EXPECT_EQ(Record().moneyMp, 3);
    EXPECT_TRUE(MadingManager::Instance()->IsUnlocked("poster-running"));
    // The snail comes only with one more talk after the last wish, so it must not be owned yet.
    EXPECT_FALSE(PetDataManager::Instance()->isPetOwned("pet-snail"));
    TalkTo("Si Lambat's wishes/silambat");
    Play(2);
    EXPECT_TRUE(PetDataManager::Instance()->isPetOwned("pet-snail"));
    TakePicture("bus");

    StartAgain();
    ComeTo("Village");
    EXPECT_FALSE(World::FindObject("Si Lambat's wishes/silambat")->IsActive());
    const vec3 bus = World::FindObject("Bus")->GetPosition();
    StandAt(bus + vec3(-1, 0, -3), bus + vec3(0, 0.8f, 0));
    Play(0.3f);
    Use(bus + vec3(0, 0.8f, 0), "Get on");
    Play(1);
    TakePicture("on-the-bus");
}

TEST_F(Witch, KeepsHerPresentUntilThereIsRoomForIt)
{
    // The index counts from zero: 1 is the second wish, two fertilisers for a sambal.
    Record().witchCurrRequestedIdx = 1;
    ComeTo("Village");
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    const BuildItem& chair = *DataManager::GetBuildItemData("item-chair");
    // Chairs fill the bag to the last slot, so the present finds no room.
    while (!bag.CheckInventoryIsFull())
        bag.AddItem(chair, {});
    Give("item-fertiliser", 2);
    EXPECT_FALSE(HasOnHer("item-sambal"));

    StartAgain();
    ComeTo("Village");
    // Greeting her with a full bag after the restart must not hand over the present. Only when the
    // chairs are gone does a talk give it and move the index from 1 to 2.
    Greet("Si Lambat's wishes/silambat");
    EXPECT_FALSE(HasOnHer("item-sambal"));
    InventoryManager::Instance()->DestroyItemTypeAll("item-chair");
    TalkTo("Si Lambat's wishes/silambat");
    EXPECT_TRUE(HasOnHer("item-sambal"));
    EXPECT_EQ(Record().witchCurrRequestedIdx, 2);
}

/// She wanted more when it was saved.
TEST_F(Witch, HasAllSheWantsIfTheSaveIsFartherThanHerWishes)
{
    // Eight wishes use the indices 0 to 7, so 12 lies past the end. She must then count as
    // satisfied, and one talk brings the snail and the bus.
    Record().witchCurrRequestedIdx = 12;
    ComeTo("Village");
    TalkTo("Si Lambat's wishes/silambat");
    Play(2);
    EXPECT_TRUE(PetDataManager::Instance()->isPetOwned("pet-snail"));
    EXPECT_TRUE(World::FindObject("Bus")->IsActive());
}
}  // namespace
