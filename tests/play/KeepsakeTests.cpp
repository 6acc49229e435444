/*
 * Checks that things keep what is written, chosen or switched on in them, wherever they are moved.
 * Each has a text of properties beside its item, which must come through hand, ground, bag and
 * chest, a journey and a restart without a change. The other tests buy such things at the market,
 * write on a sign and play a jukebox. The side hall of the canteen serves as the place for
 * everything that is put down.
 */
#include "game/core/GameManager.h"
#include "game/core/PopularityRankManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/OnTriggerBuyBuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/Chest.h"
#include "game/inventory/InventoryManager.h"
#include "game/inventory/ItemPropertiesHolder.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// What a thing remembers of itself, and where in the side hall of the canteen there is room for it.
struct Keepsake
{
    std::string item, properties;
    vec3 place;
};
// The texts are chosen to be awkward for a save: empty fields between strokes, a stroke inside
// written words, and an emoji. All places have an x below -10, which FindStanding relies on.
const Keepsake keepsakes[] = {
    {"item-poster-board", "|poster-sea|||poster-zebra|", {-14, 1.7f, 3.3f}},
    {"item-painting", "2", {-14, 1.7f, 1.9f}},
    {"item-sign-plank", "Awas | kucing 🐱", {-11.8f, 0, 1}},
    {"item-jukebox", "ON", {-12.9f, 0, 2}},
    {"item-radio", "ON", {-11.7f, 0, 2.8f}},
    {"item-paint-navy", "paint-pink", {-10.6f, 0, 2.2f}},
};

class Keepsakes : public PlayedGame
{
protected:
    Keepsakes() { ComeIn(); }

    void ComeIn()
    {
        LoadScene("Canteen");
        Play(0.5f);
        World::FindObject("People")->SetActive(false);
    }
    // Goes the way the game itself travels, which takes time, so the name of the scene is checked
    // after 3 seconds. Without that check the things could seem to be kept because she never left.
    void Travel(const std::string& scene)
    {
        SceneLoadManager::Instance()->LoadScene(scene);
        Play(3);
        ASSERT_EQ(World::GetSceneName(), scene);
        World::FindObject("People")->SetActive(false);
    }
    // The same button puts down what she holds or takes what is there, so it depends on whether
    // her hand is empty. She stands 1.9 to the side, at ground level.
    void UseHandAt(vec3 place)  // to put something there or to take it
    {
        StandAt(vec3(place.x + 1.9f, 0, place.z), place);
        player.Press("Mouse/Right");
        Play(0.5f);
    }

    static ItemSlots& GetChest() { return World::Find<Chest>()->slots; }
    // Looks only at placed things in the side hall, with x below -10, so the same item elsewhere
    // in the canteen doesn't count. If there is none, the answer is a text that no keepsake has,
    // and the comparison prints it.
    static std::string FindStanding(const std::string& item)
    {
        for (const PickablesScript* thing :
             PlacedObjectStorage::Instance()->object->GetComponentsInChildren<PickablesScript>())
            if (thing->itemToPlace->itemID == item && thing->object->GetPosition().x < -10)
                return GetPropertiesOf(*thing->object);
        return "is not there";
    }
};

TEST_F(Keepsakes, RememberWhatTheyAreWhereverTheyGo)
{
    // The canteen has a poster board of its own, which must neither be in the way nor be taken for
    // the one put down here.
    World::Destroy(World::FindObject("Poster board"));
    for (const auto& [item, properties, place] : keepsakes)
    {
        Hold(item, properties);
        UseHandAt(place);
    }
    // Used three times, with the moment added to the message, so that a failure tells which step
    // lost the text.
    const auto expectAll = [](const std::string& when)
    {
        for (const Keepsake& one : keepsakes)
            EXPECT_EQ(FindStanding(one.item), one.properties) << one.item << when;
    };
    expectAll(" on the ground");
    Travel("School");
    Travel("Canteen");
    expectAll(" after a journey");
    StartAgain();
    ComeIn();
    expectAll(" after a restart");

    // Counts the places in the chest, in the order of the list, while spot is where the thing
    // stands in the hall.
    int place = 0;  // in the chest
    for (const auto& [item, properties, spot] : keepsakes)
    {
        SCOPED_TRACE(item);
        ItemSlots &hand = InventoryManager::Instance()->hand, &bag = InventoryManager::Instance()->globalBag;
        UseHandAt(spot);
        EXPECT_EQ(hand.GetItemRuntime(0)->ItemProperties, properties);
        // Place 0 of the bag is free for each thing, because the one before has already gone on
        // into the chest.
        ItemSlots::MoveItem(hand, 0, bag, 0);
        Play(0.5f);
        EXPECT_EQ(bag.GetItemRuntime(0)->ItemProperties, properties);
        ItemSlots::MoveItem(bag, 0, GetChest(), place++);
    }
    // The chest has to keep its contents through both, leaving the canteen and starting again.
    Travel("School");
    StartAgain();
    ComeIn();
    // Back to the first place, as the things are taken out in the order in which they were put in.
    place = 0;
    for (const auto& [item, properties, spot] : keepsakes)
    {
        SCOPED_TRACE(item);
        EXPECT_EQ(GetChest().GetItemRuntime(place)->ItemProperties, properties);
        ItemSlots::MoveItem(GetChest(), place++, InventoryManager::Instance()->hand, 0);
        Play(0.5f);
        UseHandAt(spot);
        EXPECT_EQ(FindStanding(item), properties);
    }
}

TEST_F(Keepsakes, AreSoldAtTheMarket)
{
    LoadScene("City");
    ArriveIn("City");
    // Enough money and a high enough level for all four, so that a failure points to the offer
    // itself.
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 10'000);
    PopularityRankManager::Instance()->currPopularityLevel = 3;
    const SceneObject& corner = *World::FindObject("Cosy corner");
    for (const char* ware : {"Poster board", "Jukebox", "Bubble machine", "Sign plank"})
    {
        SCOPED_TRACE(ware);
        const SceneObject& offer = *corner.FindChild(ware);
        const auto& item = *offer.GetComponent<OnTriggerBuyBuildItem>()->item;
        // The factor (1, 0, 1) takes the height away, so she stands on the ground even before an
        // offer that is raised.
        StandAt(offer.ToWorld({0, 0, 1.6f}) * vec3(1, 0, 1), offer.ToWorld({0, 0.3f, 0}));
        Use(offer.ToWorld({0, 0.3f, 0}), LanguageLibraryManager::GetText(item.itemNameID));
        Play(0.5f);
        EXPECT_TRUE(InventoryManager::Instance()->globalBag.HasItem(item.itemID));
    }
}

TEST_F(Keepsakes, ASignSaysWhatSheWritesOnIt)
{
    constexpr vec3 place(-11.8f, 0, 1);
    Hold("item-sign-plank", "");
    UseHandAt(place);
    // The words hold an emoji and the signs < > and &, which have to be kept as they are typed and
    // not read as markup.
    for (const std::string words : {"Antre dulu, ya 🐍", "", "<Ibu kantin & co.>"})
    {
        Use(place + vec3(0, 0.6f, 0), "Write on it");
        Play(0.5f);
        // The field begins with the words that are already there. The longest to be wiped has 16
        // signs, so 20 are enough.
        for (int letter = 0; letter < 20; ++letter)  // of the last one
            player.Press("Backspace");
        player.Type(words);
        player.Press("Return");
        Play(0.5f);
        EXPECT_EQ(FindStanding("item-sign-plank"), words);
    }
    Use(place + vec3(0, 0.6f, 0), "Write on it");
    Play(0.5f);
    player.Type("!");
    // Escape must throw away what has been typed, so the sign keeps its last words without the
    // mark.
    player.Press("Escape");
    Play(0.5f);
    EXPECT_EQ(FindStanding("item-sign-plank"), "<Ibu kantin & co.>");
}

TEST_F(Keepsakes, AJukeboxPlaysUntilSomebodyStopsIt)
{
    constexpr vec3 place(-12.9f, 0, 2);
    Hold("item-jukebox");
    UseHandAt(place);
    EXPECT_FALSE(player.Hears("Party BGM"));
    // Every use switches between playing and silence and tells which it is now. The three calls
    // below therefore go on, off and on again.
    const auto use = [&]
    {
        Use(place + vec3(0, 0.6f, 0), "Play or stop the music");
        Play(0.5f);
        return player.Hears("Party BGM");
    };
    EXPECT_TRUE(use());
    EXPECT_FALSE(use());
    EXPECT_TRUE(use());
    // Needs the music on, which the third use has seen to. Striking the jukebox has to end it as
    // well.
    player.Press("Mouse/Left");  // with her fist
    Play(1);
    EXPECT_FALSE(player.Hears("Party BGM"));
}
}  // namespace
