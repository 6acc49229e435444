/*
 * Plays the quests of the food vendors round the square, up to the prize that opens a cart or a
 * stand. Each test first marks earlier quests as played, then loads the street, does the chores at
 * named objects and listens to the talks they bring about. Most chores are cut by a restart
 * halfway, after which the rest must be enough to finish. Prizes for the canteen are looked up
 * there at the end, while those of street vendors are asked of their manager without leaving.
 */
#include "engine/animation/Animator.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/extensions/FoodVendorManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/quests/StoryReferenceManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// What the vendors round the square of the food street need, done by keys and mouse.
class StreetStory : public PlayedGame
{
protected:
    void ComeIn()
    {
        LoadScene("Street");
        Play(1);
        World::FindObject("People")->SetActive(false);  // they would stand in the way
    }
    // Quests and rating are set before the street is loaded, so that it is built for that point of
    // the story.
    void Begin(std::initializer_list<const char*> played)
    {
        for (const char* quest : played)
            HavePlayed(quest);
        OfflineDataManager::Instance()->brellineTotalRating = 1e6f;
        ComeIn();
    }
    void LeaveAndComeBack()
    {
        QuitAndStartAgain();
        ComeIn();
    }

    /// From a place beside it.
    void Use(const std::string& thing, vec3 from, const std::string& prompt)
    {
        // Many things are used through this one helper, so a failure inside it also names the
        // thing.
        SCOPED_TRACE(thing);
        const vec3 place = World::FindObject(thing)->GetPosition();
        // Her feet are put on the ground at height 0 whatever the height of the thing: one at {3,
        // 0.8, 2} used from {1.2, 0, 0} puts her at {4.2, 0, 2}. She aims 0.15 above its origin.
        StandAt(vec3(place.x, 0, place.z) + from, place + vec3(0, 0.15f, 0));
        TakePicture(prompt);
        // The class name is needed, as the Use of this class hides the inherited one.
        PlayedGame::Use(place + vec3(0, 0.15f, 0), prompt);
        Play(0.3f);
    }
    void TakePrize(const std::string& prize)
    {
        Play(2.5f);
        EXPECT_TRUE(player.Sees(prize));
        TakePicture("prize");
        player.Press("Return");
        Play(1);
        // Lessons may follow a prize. Pages are closed for as long as one is shown, and with none
        // the loop does nothing.
        for (; player.Sees("How to play"); Play(0.5f))
            player.Press("Return");
    }

    static bool IsStandOpen(const std::string& stand)
    {
        return StandManager::Instance()->GetStand(stand)->IsUnlocked();
    }
};

TEST_F(StreetStory, TheHornGoesToWhoeverWantsToHearIt)
{
    Begin({"gorengan-3"});
    TalkTo("cook-siomay");
    for (int toot = 0; toot < 3; ++toot)
    {
        Use("Honking/Horn", {1.2f, 0, 0}, "Squeeze!");
        TakePicture("toot");
        // The first two toots get 3.4 seconds to die away. After the third no time is added, so
        // the extra honk comes straight on top of it.
        Play(toot < 2 ? 3.4f : 0);
    }
    auto& horn = *World::FindObject("siomay")->GetComponent<Animator>();
    horn.SetTrigger("honk");  // once too often
    Listen();
    EXPECT_TRUE(IsOver("siomay-1"));
    // The extra honk must not leave the horn stuck: it has to be back at rest when the talk is
    // over.
    EXPECT_EQ(horn.GetState(), "waits");

    TalkTo("tetangga");
    Use("Noises/Radio", {-1.2f, 0, -0.8f}, "Turn off");
    Use("Noises/Cockerel", {1.3f, 0, 0}, "Shh!");
    // Two noises are stopped before the restart and one after it, so the quest can end only if the
    // first two are remembered.
    LeaveAndComeBack();
    Use("Noises/Tap", {-1.3f, 0, 0}, "Turn off");
    TalkTo("tetangga");
    EXPECT_TRUE(IsOver("siomay-2"));

    const auto bringPlate = [this](const std::string& plate, const std::string& prompt)
    {
        Use(plate, {1.2f, 0, 0}, prompt);
        EXPECT_TRUE(HasOnHer("item-siomay"));
        Use("Hungry basket", {0.4f, 0, -1.2f}, "Put it in");
        EXPECT_FALSE(HasOnHer("item-siomay"));
    };
    Play(2);
    bringPlate("Open/Plate", "Take a plate");
    Play(5);
    TakePicture("clean-plate");
    bringPlate("Open/Plate with sauce", "Take one with sauce");
    Listen();
    EXPECT_TRUE(IsOver("siomay-3"));

    TalkTo("tetangga");
    // The first chance is let go by on purpose. After 18 seconds in all, the horn must be there to
    // be taken again.
    Play(13);
    TakePicture("too-late");
    Play(5);
    Use("Before the toot/Horn in his hand", {1.3f, 0, 0.2f}, "Take it away!");
    EXPECT_TRUE(InventoryManager::Instance()->questBag.HasItem("item-horn"));
    Listen();
    EXPECT_TRUE(IsOver("siomay-4"));

    TalkTo("cook-siomay");
    Use("Empty basket", {0.4f, 0, -1.2f}, "Put it in");
    Listen();
    TakePrize("Mang Asep's Cart");
    EXPECT_TRUE(IsOver("siomay-5"));
    // The horn and whatever else the quests put into this bag must have been used up by the end.
    EXPECT_TRUE(InventoryManager::Instance()->questBag.IsEmpty());
    StandAt({5, 0, 1}, {7, 3.6f, 6});
    TakePicture("afterwards");
    // The stand belongs to the canteen, so that scene has to be loaded before StandManager can be
    // asked about it.
    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(IsStandOpen("gerobak-siomay"));
}

TEST_F(StreetStory, IceMeltsOnTheWayAndFreezesAgainWithABadJoke)
{
    Begin({});
    TalkTo("cook-es-potong");
    Use("New bars", {-1.3f, 0, 0}, "Take the ice, and run!");
    Use("Small taste", {1.3f, 0, 0.4f}, "Have a taste!");
    LeaveAndComeBack();
    // The ice does not last through the restart and is fetched anew, while the small taste given
    // before it still counts.
    Use("New bars", {-1.3f, 0, 0}, "Take the ice, and run!");
    Use("Middle taste", {-1.3f, 0, 0}, "Have a taste!");
    Play(3);
    const SceneObject* const tallPupil = World::FindObject("pencicip-sma");
    EXPECT_EQ(StoryReferenceManager::Instance()->GetMarkablePos("SQEsPotongPedagang"), tallPupil);
    StandAt({5.5f, 0, -0.6f}, tallPupil->GetPosition() + vec3(0, 1, 0));
    TakePicture("the-last-drop");
    // Calls the inherited Use, because the place to stand is already chosen and a tall pupil is
    // aimed at 0.9 up, not 0.15.
    PlayedGame::Use(World::FindObject("pencicip-sma")->GetPosition() + vec3(0, 0.9f, 0), "Have a taste!");
    Play(1.5f);
    TakePicture("wood");
    Listen();
    EXPECT_TRUE(IsOver("es-potong-1"));
    EXPECT_FALSE(HasOnHer("item-ice-bars"));

    TalkTo("koki-es");
    for (const char* stick : {"Prompts/Stick 1", "Prompts/Stick 2", "Prompts/Stick 3"})
    {
        Use(stick, {-1.2f, 0, 0}, "Read aloud");
        Play(2.8f);
        TakePicture("joke");
        Play(2.2f);
    }
    Listen();
    TakePrize("Pak Slamet's Ice Bars");
    EXPECT_TRUE(IsOver("es-potong-9"));
    StandAt({2.8f, 0, -14.2f}, {4.5f, 0.3f, -14.8f});
    TakePicture("afterwards");
    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(IsStandOpen("stand-es-potong"));
}

TEST_F(StreetStory, BowlsServeThemselvesUntilTheCartIsStraight)
{
    Begin({"gorengan-3"});
    TalkTo("cook-mie-ayam");
    StandAt({-2.2f, 0, 11.9f}, {-3.2f, 0.6f, 12.9f});
    // Four seconds pass without a key, to show that a missed bowl does no harm to the three caught
    // later.
    Play(4);
    TakePicture("missed");
    for (int bowl = 0; bowl < 3; ++bowl)
    {
        // Looks ten times a second for up to 9 seconds, since the prompt may be gone again after a
        // short while.
        for (int tenths = 0; tenths < 90 && !player.Sees("Catch!"); ++tenths)
            Play(0.1f);
        TakePicture("bowl");
        player.Press("E");
        Play(0.5f);
    }
    Play(3.2f);
    TakePicture("cat");
    Listen();
    EXPECT_TRUE(IsOver("mie-ayam-1"));

    TalkTo("tukang-kayu");
    // The wrong pencil is swapped first and uses up the chopstick, so another has to come from the
    // jar before the right one can be had.
    Use("Lunch/Pencil/No", {1.3f, 0, 0}, "Swap!");
    Play(1);
    TakePicture("one-chopstick");
    Play(3);
    Use("Lunch/Pencil/Jar", {1.4f, 0, 0}, "Take a chopstick");
    Use("Lunch/Pencil/Yes", {1.3f, 0, 0}, "Swap!");
    LeaveAndComeBack();
    EXPECT_TRUE(InventoryManager::Instance()->questBag.HasItem("item-pencil"));
    Use("Handover/His hand", {0.3f, 0, 1.3f}, "Give him the pencil");
    StandAt({-8.6f, 0, -1.4f}, {-11.6f, 0.8f, -3.3f});
    // The pause sits in the loop's step, so the pictures are taken at 0, 1.8 and 3.6 seconds and
    // 5.4 have passed when she listens.
    for (int picture = 0; picture < 3; ++picture, Play(1.8f))
        TakePicture("work");
    Listen();
    TakePrize("Bu Yanti's Noodle Cart");
    EXPECT_TRUE(IsOver("mie-ayam-11"));
    StandAt({-1.4f, 0, 13.4f}, {-3.6f, 0.2f, 13.4f});
    TakePicture("afterwards");
    LoadScene("Canteen");
    Play(0.5f);
    EXPECT_TRUE(IsStandOpen("gerobak-mie-ayam"));
}

TEST_F(StreetStory, TheMissingChocolateMeltsInFrontOfEverybody)
{
    Begin({"es-potong-9", "mie-ayam-11"});
    TalkTo("penjual-piscok");
    for (int dip = 0; dip < 3; ++dip)
    {
        Use("Hungry pot/Rim/Prompt", {1.3f, 0, 0.3f}, "Dip the banana");
        Play(2);
        TakePicture("banana");
        // A further second is left between dips but none after the last, where the talk is to
        // follow.
        Play(dip < 2 ? 1 : 0);
    }
    Listen();
    EXPECT_TRUE(IsOver("piscok-1"));

    LeaveAndComeBack();
    TalkTo("koki-piscok");
    for (int click = 0; click < 3; ++click)
    {
        Use("Question/Lamp/Switch", {1.2f, 0, 0.4f}, "Brighter!");
        Play(1.7f);
        TakePicture("heat");
        Play(click < 2 ? 1 : 0);
    }
    Listen();
    TakePrize("The Banana Cart");
    EXPECT_TRUE(IsOver("piscok-8"));
    StandAt({-0.7f, 0, -10.8f}, {-3.5f, 0.8f, -9.4f});
    TakePicture("afterwards");
    EXPECT_TRUE(FoodVendorManager::Instance()->IsVendorUnlocked(FoodVendorId::Piscok));
}

TEST_F(StreetStory, IceIsPunchedThroughTheStreetWithAHelperOnIt)
{
    Begin({"piscok-8"});
    TalkTo("penjual-cendol");
    // Punches the block until it is delivered and vanishes, at most 12 times. The last expectation
    // fails if it is still lying in the street.
    const auto bring = [this](const std::string& block)
    {
        const Ref<SceneObject> ice = World::FindObject(block);
        for (int punches = 0; punches < 12 && ice->IsActive(); ++punches)
        {
            // Both places are read again for each punch, because the block slides. She stands 1.1
            // units behind it as seen from the cart, so the blow drives it there: with the block
            // at x 0 and the cart at x 10 she is at -1.1.
            const vec3 place = ice->GetPosition(), goal = World::FindObject("At the cart")->GetPosition();
            StandAt(place - glm::normalize(goal - place) * 1.1f, place + vec3(0, 0.35f, 0));
            if (punches == 2)
                TakePicture("ice");
            player.Press("Mouse/Left");
            Play(2.2f);
        }
        EXPECT_FALSE(ice->IsActive());
    };
    bring("First delivery/Block");
    LeaveAndComeBack();
    // After the first delivery the vendor is no longer at his place, and the second block is the
    // one with a helper.
    EXPECT_FALSE(World::FindObject("penjual-cendol")->IsActive());
    bring("Block with a helper");
    Listen();
    TakePrize("The Cendol Cart");
    EXPECT_TRUE(IsOver("cendol-1"));
    EXPECT_TRUE(FoodVendorManager::Instance()->IsVendorUnlocked(FoodVendorId::Cendol));
}

TEST_F(StreetStory, WhoeverHasTheHatHasTheCustomers)
{
    Begin({"piscok-8"});
    TalkTo("penjual-kacang");
    Use("Who is who/Hat", {-1.2f, 0, 0.5f}, "Take the hat");
    LeaveAndComeBack();
    StandAt({1.5f, 0, -9}, {1.5f, 1, -4});
    // She walks this stretch and is not simply put there, so that the customers have a way to
    // follow.
    WalkTo({1.4f, 1, -3}, 0.5f);
    Play(2.5f);
    LookAt({1.5f, 0.9f, -9});
    TakePicture("queue");
    const SceneObject& customer = *World::FindObject("Of the broom/warga");
    // Asked after the walk, when the customer must be less than 2 units from her and so has come
    // along.
    const auto isBehindHer = [&]
    { return glm::distance(customer.GetPosition(), PlayerScript::Instance()->object->GetPosition()) < 2; };
    EXPECT_TRUE(isBehindHer());
    Use("Who is who/Sign", {-0.5f, 0, 1.3f}, "Take the sign");

    TalkTo("penjual-kacang");
    TakePrize("Pak Kacang's Cart");
    EXPECT_TRUE(IsOver("kacang-1"));
    EXPECT_TRUE(FoodVendorManager::Instance()->IsVendorUnlocked(FoodVendorId::KacangRebus));
}
}  // namespace
