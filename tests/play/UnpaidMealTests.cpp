/*
 * Follows a customer who eats and leaves without paying, and checks what he costs, what a punch
 * changes and when the next one may come. The fixture makes the event certain, spawns him at the
 * fritter stand and keeps him in a reference that turns empty once he is gone. Serve and Punch
 * depend on his state, so each test first brings him to the right one. An order of five or more
 * tells him from ordinary customers.
 */
#include "engine/data/Describe.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/CustomerSpawnerScript.h"
#include "game/canteen/RespectManager.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/obstacles/EventObstacleManager.h"
#include "game/npcs/NpcMovement.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

using glm::vec3;

namespace
{
/// A guest wants fritters, and draws his money himself.
class UnpaidMeal : public VisitedGame
{
protected:
    UnpaidMeal()
    {
        // These would otherwise open in the middle of a test and get in the way.
        for (const auto type :
             {OneTimePopUpType::AfterSchool, OneTimePopUpType::NonjokPelanggan, OneTimePopUpType::Respect})
            OneTimePopUpManagers::NoteAsShown(type);
        Enter(R"({"eventBocilBoong": {"chances": 100}, "eventBocilBoongInterval": 0})");
    }
    void Enter(const std::string& whenHeComes)
    {
        LoadScene("Canteen");
        Play(0.5f);
        RespectManager::Instance()->SetRespect(RespectType::Student, 50);
        stand = StandManager::Instance()->GetStand("stand-gorengan");
        // Has to happen before Come, since the customer spawned there must already fall under the
        // new chances.
        FromJson(*EventObstacleManager::Instance(), whenHeComes);
        Come();
    }
    void Come()
    {
        const SceneObject& pupil = *World::GetTemplate("customers/SD");
        him = &CustomerSpawnerScript::Instance()->ForceSpawnCustomer(pupil, *stand, stand->object->ToWorld({0, 0, 5}));
    }
    void PlayUntil(CustomerState state)
    {
        // Stops after 3000 frames, or sooner if he is gone, so a customer who never gets there
        // cannot hang the test.
        for (int frame = 0; frame < 3000 && him && him->state != state; ++frame)
            PlayFrame();
        ASSERT_TRUE(him && him->state == state);
    }
    void Serve()
    {
        PlayUntil(CustomerState::IdleInQueue);
        StandAt(stand->object->ToWorld({0.5f, 0, -1.1f}), stand->object->ToWorld({-0.25f, 0.9f, 0}));
        Use(stand->object->ToWorld({-0.25f, 0.9f, 0}), "Serve");
        PlayUntil(CustomerState::WalkBackToSpawn);
    }
    void Punch()
    {
        auto& movement = *him->object->GetComponent<NpcMovement>();
        // He is held still so that the spot beside him and the aim stay right, and let go
        // afterwards so that he can leave.
        movement.isWaiting = true;
        Play(0.3f);
        StandAt(him->object->ToWorld({0, 0, -1}), him->object->ToWorld({0, 0.8f, 0}));
        player.Press("Mouse/Left");
        Play(1);
        movement.isWaiting = false;
    }
    static float GetRespect() { return RespectManager::Instance()->GetRespect(RespectType::Student); }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }

    StandScript* stand;
    Ref<CustomerScript> him;
};

TEST_F(UnpaidMeal, CostsWhoeverLetsHimGo)
{
    EXPECT_GE(him->requestedStockAmount, 5);
    Serve();
    Play(0.6f);
    TakePicture("drawing");
    EXPECT_TRUE(player.Sees("Someone left without paying!"));
    Play(1.4f);
    TakePicture("drawing");
    StandAt(stand->object->ToWorld({0.2f, 0, 2.4f}), stand->object->ToWorld({0, 0.6f, 0}));
    Play(1);
    TakePicture("gallery");
    StandAt(him->object->ToWorld({0, 0, -3}), him->object->ToWorld({0, 1, 0}));
    TakePicture("strolls");
    Play(30);
    EXPECT_FALSE(him);
    EXPECT_EQ(GetMoney(), 0);
}

TEST_F(UnpaidMeal, IsPaidForAfterOnePunch)
{
    Serve();
    // Read after serving, so that whatever the meal does to respect is left out of the comparison.
    const float before = GetRespect();
    Punch();
    TakePicture("pays");
    const float money = GetMoney();
    EXPECT_GT(money, 0);
    // He has paid by now: a second punch must neither bring money again nor cost respect.
    Punch();
    EXPECT_EQ(GetMoney(), money);
    EXPECT_EQ(GetRespect(), before);
    Play(15);
    EXPECT_FALSE(him);
}

TEST_F(UnpaidMeal, IsNoCrimeBeforeItIsEaten)
{
    // He still queues and owes nothing, so the punch counts as one against any guest.
    PlayUntil(CustomerState::IdleInQueue);
    const float before = GetRespect();
    Punch();
    EXPECT_LT(GetRespect(), before);
    EXPECT_EQ(GetMoney(), 0);
}

/// Else nobody who comes and goes would ever meet him.
TEST_F(UnpaidMeal, IsDueAlsoAfterAWalk)
{
    CustomerSpawnerScript::Instance()->SetBrellineOpen(true);
    // Ten seconds pass before the restart and only half a second after it, against an interval of
    // 9. He is due only if the time before the restart still counts.
    Play(10);
    QuitAndStartAgain();
    Enter(R"({"eventBocilBoong": {"chances": 100}, "eventBocilBoongInterval": 9})");
    EXPECT_GE(him->requestedStockAmount, 5);
}

/// And the next one can come when he has gone, however he went.
TEST_F(UnpaidMeal, IsWantedByOneAtATime)
{
    // Each case names the state he is in and the deed that drives him off in it.
    const struct
    {
        CustomerState during;
        std::function<void()> deed;
    } cases[] = {
        {CustomerState::WalkToStand, [] { DayNightManager::Instance()->timeOfDay = 18; }},
        {CustomerState::IdleInQueue, [] { CustomerSpawnerScript::Instance()->UsirSemuaCustomer(); }},
        {CustomerState::WalkBackToSpawn, [] { CustomerSpawnerScript::Instance()->UsirSemuaCustomer(); }},
    };
    for (const auto& [during, deed] : cases)
    {
        SCOPED_TRACE(static_cast<int>(during));
        // While the first one is about, the second must be an ordinary customer. That one is sent
        // off, and the first is put back into the member that the helpers use.
        const Ref<CustomerScript> first = him;
        Come();
        EXPECT_LT(him->requestedStockAmount, 5);
        him->CustomerDiusir(/*runs*/ true);
        him = first;
        // Serve waits for the queue itself and returns when he walks back, so the wait below is
        // then over at once.
        if (during == CustomerState::WalkBackToSpawn)
            Serve();
        PlayUntil(during);
        deed();
        Play(30);
        EXPECT_FALSE(him);
        // The first case has moved the clock to 18. The customer who comes next is also the first
        // one of the next round.
        DayNightManager::Instance()->timeOfDay = 8;
        Come();
        EXPECT_GE(him->requestedStockAmount, 5);
    }
}
}  // namespace
