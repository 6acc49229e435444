/*
 * Follows one customer from the gate to the queue, a chair and back, and disturbs him on the way.
 * The fixture sets out a chair, a stand and the guest; Serve takes him past the queue, and
 * PlayUntil, from SmallCanteen, stops at the state a test wants to meddle with. The guest is held
 * in a Ref, which turns empty once he is gone, so many checks ask for that first. Further tests
 * cover the choice of a chair, the order boards and the notice on a badly placed chair.
 */
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/canteen/ChairPickableScript.h"
#include "game/canteen/RespectManager.h"
#include "game/core/Layer.h"
#include "game/interaction/PickablesScript.h"
#include "game/npcs/NpcMovement.h"
#include "tests/game/canteen/SmallCanteen.h"

using glm::vec3;

namespace
{
/// One who comes for a fritter, and a chair to eat it on.
class Customer : public SmallCanteen
{
protected:
    Customer()
    {
        SceneObject* const area = World::AddObject("Chair floor");
        // Chairs count just on this layer. It reaches 6 units from the middle, so the chair at -3
        // is on it and those put at -30 are not.
        area->layer = Layer::ChairArea;
        area->AddComponent<BoxCollider>()->SetSize({12, 0.2f, 12}, {0, -0.5f, 0});
        chair = World::Instantiate(*World::GetTemplate("items/Chair"), {.position = vec3(-3, 0, 2)})
                    ->GetComponent<PickablesScript>();
        chair->Placed();
        stand = &Open("Gorengan");
        guest = &Send(*stand, 2);
    }

    // Call it while the guest is still on his way or in the queue; later he never comes to that
    // state again, and PlayUntil fails.
    void Serve()
    {
        PlayUntil(guest, CustomerState::IdleInQueue);
        stand->InteractServeCustomer();
    }
    static SceneObject* Place(const char* name, vec3 position)
    {
        SceneObject* const made = World::Instantiate(*World::GetTemplate(name), {.position = position});
        made->GetComponent<PickablesScript>()->Placed();
        return made;
    }
    // Asks on behalf of the guest, who must still exist. Null means that there is no chair for
    // him.
    ChairPickableScript* FindChair() const
    {
        return ChairManager::Instance()->GetEmptyChair(*guest->object->GetComponent<NpcMovement>());
    }
    void PickUpChair()
    {
        chair->OnItemPickedUp();
        chair->SetHeld(true);
    }
    // The chair comes down where it was, yet whoever had chosen it loses it by the lifting.
    void MoveChair()
    {
        PickUpChair();
        chair->SetHeld(false);
        chair->Placed();
    }
    static float GetRespect() { return RespectManager::Instance()->GetRespect(RespectType::Student); }

    PickablesScript* chair;
    StandScript* stand;
    Ref<CustomerScript> guest;
};

TEST_F(Customer, EatsAndLeavesThroughTheGate)
{
    Serve();
    PlayUntil(guest, CustomerState::IdleInChair);
    // Less than 0.7 from the chair counts as sitting on it; a later test uses the same distance
    // for the opposite.
    EXPECT_LT(glm::distance(guest->object->GetPosition(), chair->object->GetPosition()), 0.7f);
    Play(25);
    ASSERT_TRUE(!guest || guest->state == CustomerState::WalkBackToSpawn);
    Play(10);
    EXPECT_FALSE(guest);
    EXPECT_FALSE(stand->IsQueueFull());
}

/// What drives customers away, and what the canteen's reputation loses by it.
TEST_F(Customer, LeavesAngrilyOnlyIfThereIsAReason)
{
    // Far from both bounds, so that the small losses below are not cut off.
    RespectManager::Instance()->SetRespect(RespectType::Student, 50);
    const struct
    {
        const char* reason;
        CustomerState during;
        std::function<void()> deed;
        float loss;
    } cases[] = {
        {"closing", CustomerState::WalkToStand, [this] { guest->CustomerDiusir(false); }, 0},
        {"closing", CustomerState::IdleInQueue, [this] { guest->CustomerDiusir(false); }, 0},
        {"waiting", CustomerState::IdleInQueue, [this] { Play(81); }, 0.01f},
        {"a punch", CustomerState::IdleInQueue, [this] { guest->Punched(false); }, 0.01f},
        {"a fight", CustomerState::IdleInChair, [this] { guest->CustomerDiusir(true); }, 0.01f},
        {"another place", CustomerState::WalkToChair, [this] { MoveChair(); }, 0.01f},
        {"no chair", CustomerState::IdleInChair, [this] { PickUpChair(); }, 0.01f},
    };
    // The order matters at the end: the last deed leaves the chair in the player's hands, so no
    // later guest could sit down.
    for (const auto& [reason, during, deed, loss] : cases)
    {
        SCOPED_TRACE(testing::Message() << reason << " during " << static_cast<int>(during));
        // The states from WalkToChair on come after the serving, and a guest in the queue doesn't
        // get there by himself.
        if (during >= CustomerState::WalkToChair)
            Serve();
        PlayUntil(guest, during);
        const float before = GetRespect();
        deed();
        Play(0.1f);
        // The deed may take long, as the wait of 81 seconds does, so the guest can be gone
        // already.
        EXPECT_TRUE(!guest || guest->state == CustomerState::WalkBackToSpawn);
        EXPECT_NEAR(before - GetRespect(), loss, 0.001f);
        Play(15);
        EXPECT_FALSE(guest);
        guest = &Send(*stand, 2);
    }
}

TEST_F(Customer, HidesNobodysOrderBehindHisOwn)
{
    const Ref<CustomerScript> second = &Send(*stand, 3);
    PlayUntil(guest, CustomerState::IdleInQueue);
    PlayUntil(second, CustomerState::IdleInQueue);
    // Looks along the queue, where one board would hide the other if they didn't move apart.
    StandAt(stand->object->ToWorld({-0.25f, 0, 3.4f}), stand->object->ToWorld({-0.25f, 1, 0}));
    const auto findOrder = [](const CustomerScript& customer)
    {
        SceneObject* const board = customer.object->FindChild("Wishes");
        board->GetComponent<Canvas>()->Arrange();  // as when it is drawn
        return Camera::GetActive()->ToPicture(board->GetPosition());
    };
    float between = 0;
    // The boards get 50 frames to move apart, and the last measurement counts.
    for (int frame = 0; frame < 50; ++frame)
    {
        between = std::abs(findOrder(*guest).x - findOrder(*second).x);
        PlayFrame();
    }
    EXPECT_GT(between, 0.03f);
}

TEST_F(Customer, TakesTheBestChairThatIsFree)
{
    const SceneObject* const best = Place("items/RattanChair", {-3, 0, -2});
    Place("items/RattanChair", {-30, 0, 0});  // out in the fields
    PlayUntil(guest, CustomerState::IdleInQueue);
    ASSERT_EQ(FindChair()->object, best);
    Serve();
    PlayUntil(guest, CustomerState::WalkToChair);
    // The guest has taken the rattan chair, so the plain one is now the best that is free.
    ASSERT_EQ(FindChair()->object, chair->object);
    PickUpChair();
    // The rattan chair at -30 is still empty, but it stands off the chair floor.
    EXPECT_EQ(FindChair(), nullptr);
}

TEST_F(Customer, SitsOnNoChairBehindOtherFurniture)
{
    Serve();
    PlayUntil(guest, CustomerState::WalkToChair);
    const vec3 place = chair->object->GetPosition();
    // Four tables, 0.9 away on each side, close the way while he is already walking.
    for (const vec3 side : {vec3(0, 0, 1), vec3(0, 0, -1), vec3(1, 0, 0), vec3(-1, 0, 0)})
        Place("items/Table", place + 0.9f * side);
    PlayUntil(guest, CustomerState::WalkBackToSpawn);
    EXPECT_GT(glm::distance(guest->object->GetPosition(), place), 0.7f);
    EXPECT_EQ(FindChair(), nullptr);
}

TEST_F(Customer, WhoIsShutInByFurnitureIsGoneOnlyWhenNobodyLooks)
{
    PlayUntil(guest, CustomerState::IdleInQueue);
    const vec3 place = guest->object->GetPosition();
    SceneObject* const fence = World::AddObject("Fence");
    fence->SetPosition(place);
    // Each turn adds two walls on opposite sides, one unit from the guest, so the fence is closed
    // after two.
    for (const float side : {-1.0f, 1.0f})
    {
        fence->AddComponent<BoxCollider>()->SetSize({2.2f, 1, 0.2f}, {0, 0.5f, side});
        fence->AddComponent<BoxCollider>()->SetSize({0.2f, 1, 2.2f}, {side, 0.5f, 0});
    }
    LookAt(place);
    guest->CustomerDiusir(/*runs*/ false);
    Play(10);
    // He was sent off ten seconds ago but can't get out, and he must not vanish before the
    // player's eyes.
    ASSERT_TRUE(guest);
    LookAt(-place);
    EXPECT_FALSE(guest);
}

TEST_F(Customer, ComesToNoChairInTheFieldsWhichSaysSo)
{
    chair->object->SetPosition({-30, 0, 0});
    MoveChair();
    auto* const far = chair->object->GetComponent<ChairPickableScript>();
    const auto* const notice = chair->object->FindChild("Notice")->GetComponent<Element>();
    far->Hovered();
    Play(0.1f);
    far->Unhovered();
    // The notice stays at full opacity for about three seconds after the look has left it: 2.9 are
    // not enough to fade it, 3.1 are.
    Play(2.9f);
    EXPECT_EQ(notice->opacity, 1);
    Play(0.2f);
    far->Hovered();  // while it fades away
    Play(0.5f);
    EXPECT_EQ(notice->opacity, 1);
    far->Unhovered();
    Play(4);
    EXPECT_FALSE(notice->object->IsActive());
}
}  // namespace
