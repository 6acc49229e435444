/*
 * Plays the visit of a collector in the Street scene: he arrives, names his wishes, is given
 * things one by one, and pays with a present chosen by visit.reward. The tests set that number
 * themselves and then try a full bag, a sudden restart, a change of scene and an early end at each
 * stage. Await, Greet and GiveAll have to come in this order, for he takes things only after he
 * has asked for them. The event belongs to the loaded scene, so the fixture's pointer lasts no
 * longer than that scene.
 */
#include "game/activities/board/MadingManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/events/VisitEvent.h"
#include "game/inventory/InventoryManager.h"
#include "game/pets/PetDataManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

namespace
{
/// Somebody wants to go round the world, and has packed too much.
class Collector : public VisitedGame
{
protected:
    Collector()
    {
        // Noted as shown before the scene is loaded, so that this pop-up does not come between her
        // and him.
        OfflineDataManager::Instance()->oneTimePopUpShown.push_back(static_cast<int>(OneTimePopUpType::Events));
        ComeIn("Street", "lootdrop");
        World::FindObject("People")->SetActive(false);
        event = World::FindObject("Loot drop")->GetComponent<VisitEvent>();
    }

    static bool IsThere() { return World::FindObject("kolektor"); }
    // Does nothing when he has gone already, so it can be called at any stage.
    static void SkipHisWay()
    {
        if (IsThere())
            World::FindObject("kolektor")->GetComponent<NPCControllerScript>()->ArriveNow();
    }
    // Asks for the wanted item anew after each gift, because the wish moves on. He must have told
    // his wish before.
    void GiveAll()
    {
        while (!event->IsContent())
            Give("kolektor", event->GetItem()->itemID);
    }
    void Answer()
    {
        Play(1.5f);
        player.Press("1");
        Play(0.5f);
    }

    // Points into the scene and is not owned here. After another scene has been loaded it must be
    // fetched again.
    VisitEvent* event = nullptr;
};

TEST_F(Collector, GivesAPresentForTheLastThingThatHeNeeds)
{
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    event->visit.reward = 2;  // a thing, for which she needs room
    // One ball at a time until not even one more thing fits.
    while (!bag.CheckInventoryIsFull(1))
        bag.AddItem(*DataManager::GetBuildItemData("item-ball"), {.count = 1});
    Await("kolektor");
    StandAt({0.5f, 0, 8}, PlaceOf("kolektor"));
    TakePicture("from afar");
    Greet("kolektor");
    EXPECT_TRUE(player.Sees("Not enough room in your bag"));
    TakePicture("full bag");
    // Emptying a single slot is enough for the present, and he can be asked again.
    bag.SetItem(0, nullptr, "", ItemSource::System);
    TalkTo("kolektor");
    TakePicture("wish");
    Play(3);
    TakePicture("packs");
    GiveAll();
    TakePicture("content");
    Greet("kolektor");
    Answer();
    for (int i = 0; i < 8; ++i)
    {
        TakePicture("dives");
        Play(0.4f);
    }
    player.Press("E");
    for (int i = 0; i < 3; ++i)
    {
        Play(0.3f);
        TakePicture("comes out");
    }
    HearOut();
    Play(0.5f);
    TakePicture("thanks");
    EXPECT_TRUE(bag.HasItem("item-radio"));
    SkipHisWay();
    Play(1);
    EXPECT_FALSE(IsThere());
}

TEST_F(Collector, GivesAPresentThatNoPowerCutTakesAway)
{
    event->visit.reward = 12;
    // Asks for the manager at each call, since the game is started again between two calls.
    const auto isHers = [] { return PetDataManager::Instance()->isPetOwned("pet-snail"); };
    // Presses E at each call until the pet is hers, so the restart follows at the very moment of
    // the gift, before he has finished speaking.
    const auto listen = [&]
    {
        player.Press("E");
        return isHers();
    };
    Await("kolektor");
    TalkTo("kolektor");
    GiveAll();
    Greet("kolektor");
    Answer();
    PlayUntil(listen);
    StartAgain();
    LoadScene("Street");
    PlayFrame();
    EXPECT_TRUE(isHers());
}

/// With something that she has not found elsewhere meanwhile.
TEST_F(Collector, StillHasHisPresentWhenSheComesBackAtNight)
{
    constexpr int zebra = 6;
    event->visit.reward = zebra;
    Await("kolektor");
    TalkTo("kolektor");
    GiveAll();
    SceneLoadManager::Instance()->LoadScene("School");
    ArriveIn("School");
    // Now she has the poster that this reward would give, so he has to choose another.
    MadingManager::Instance()->UnlockMading("poster-zebra");
    DayNightManager::Instance()->timeOfDay = 19;
    SceneLoadManager::Instance()->LoadScene("Street");
    ArriveIn("Street");
    Await("kolektor");
    TalkTo("kolektor");
    // The old pointer went with the first Street.
    event = World::FindObject("Loot drop")->GetComponent<VisitEvent>();
    EXPECT_FALSE(event->NeedsPlayer());
    EXPECT_NE(event->visit.reward, zebra);
}

/// However far she has got with him. Who has everything does not go without giving his present.
TEST_F(Collector, LeavesWhenHisTimeIsOver)
{
    // Each step contains the ones before it: thank runs content, which runs accept, ask and wait.
    // So any stage is reached from his arrival.
    const auto wait = [&] { Await("kolektor"); };
    const auto ask = [&] { wait(), Greet("kolektor"); };
    const auto accept = [&] { ask(), HearOut(); };
    const auto content = [&] { accept(), GiveAll(); };
    const auto thank = [&] { content(), Greet("kolektor"), Answer(); };
    const struct
    {
        const char* moment;
        std::function<void()> getThere;
        // Crystals that are due. Only the two stages after the last gift give 3, and the others
        // give none.
        float present = 0;
    } moments[] = {{"on his way", [] {}},         {"waits for her", wait},        {"speaks", ask},
                   {"waits for a thing", accept}, {"has everything", content, 3}, {"says thank you", thank, 3}};
    for (const auto& [moment, getThere, present] : moments)
    {
        SCOPED_TRACE(moment);
        // The round before has sent him away, so a new visit begins.
        if (!IsThere())
            event->Initialize();
        Play(0.2f);
        // Set in each round, since a new visit may bring another reward.
        event->visit.reward = 1;  // crystals
        const float before = GameManager::Instance()->GetCurrency(CurrencyType::Crystal);
        SkipHisWay();
        getThere();
        event->FinishEvent();
        HearOut();
        EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Crystal) - before, present);
        EXPECT_FALSE(event->NeedsPlayer());
        EXPECT_FALSE(IsWaiting("kolektor"));
        Play(0.5f);
        // This time it is his way out that is skipped.
        SkipHisWay();
        Play(1);
        EXPECT_FALSE(IsThere());
    }
}
}  // namespace
