/*
 * Measures how long a frame takes in a crowded canteen. Furnish builds floors, stands and chairs,
 * then each frame sends at most one customer until enough are there. The first frames only fill
 * the place; the later ones are measured, and their median counts once CheckThatTheyEat has found
 * a canteen in use.
 */
#include "tests/bench/Canteen.h"

#include "engine/loop/Loop.h"
#include "engine/physics/BoxCollider.h"
#include "engine/time/Time.h"
#include "game/canteen/ChairManager.h"
#include "game/canteen/CustomerScript.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/interaction/PickablesScript.h"
#include "tests/bench/Median.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

using glm::vec3;

namespace
{
constexpr int Chairs = 1500, FewestStands = 20, CustomersOfAStand = 4;
constexpr int FramesBefore = 2500, FramesMeasured = 600;
constexpr vec3 Gate{0, 0, 29};

void AddFloor(int layer, float height)
{
    SceneObject* const floor = World::AddObject("Floor");
    floor->layer = layer;
    // The box is 0.2 thick with its middle 0.1 below the given height, so its top lies at that
    // height.
    floor->AddComponent<BoxCollider>()->SetSize({60, 0.2f, 60}, {0, height - 0.1f, 0});
}

/// Rows of stands, and behind each row chairs.
void Furnish(int customers)
{
    AddFloor(0, 0);
    AddFloor(11, -0.3f);  // tells that chairs are for customers
    World::Instantiate(*World::GetTemplate("PlayableScene"));

    SceneObject* const business = World::AddObject("Business");
    // 400 customers get 100 stands, while 40 still get the least number, 20.
    const int stands = std::max(FewestStands, customers / CustomersOfAStand);
    // Twenty to a row by whole division: stand 45 is number 5 in row 2, at x -13.5 and z -13.
    for (int i = 0; i < stands; ++i)
        World::Instantiate(*World::GetTemplate("canteen/stands/Bakso"),
                           {.parent = business, .position = vec3(-28 + i % 20 * 2.9f, 0, -27 + i / 20 * 7)});
    business->AddComponent<StandManager>();
    World::AddObject("Chairs")->AddComponent<ChairManager>();
    Loop::RunFrame(Time::PhysicsStep);

    for (int i = 0; i < Chairs; ++i)
    {
        // Fifty to a row and four rows to each row of stands: chair 230 is number 30 in row 4, at
        // x 6.5 and z -15.8.
        const int row = i / 50;
        const vec3 place(-28 + i % 50 * 1.15f, 0, -22.8f + row / 4 * 7 + row % 4 * 0.8f);
        World::Instantiate(*World::GetTemplate("items/Chair"), {.position = place})
            ->GetComponent<PickablesScript>()
            ->Placed();
    }
}

void SendCustomer(const SceneObject& gate)
{
    // When no stand has an empty queue, nobody comes in this frame, and the loop in MeasureCanteen
    // tries again in the next.
    StandScript* const stand = StandManager::Instance()->GetRandomStandEmptyQueue();
    if (!stand)
        return;
    SceneObject* const made = World::Instantiate(*World::GetTemplate("customers/SD"), {.position = Gate});
    auto& customer = *made->GetComponent<CustomerScript>();
    customer.Spawned(*stand, gate.GetPosition());
}

void CheckThatTheyEat(int expected)
{
    const std::vector<CustomerScript*> customers = World::FindAll<CustomerScript>();
    const auto eating = std::ranges::count(customers, CustomerState::IdleInChair, &CustomerScript::state);
    // Some may just have left and not been replaced yet, so 90 of 100 are enough, but somebody
    // must be eating.
    if (std::ssize(customers) >= expected * 0.9f && eating > 0)
        return;
    std::fprintf(stderr, "%zu of %d customers are there, and %td eat\n", customers.size(), expected, eating);
    std::exit(1);
}
}  // namespace

double MeasureCanteen(int customers)
{
    Furnish(customers);
    SceneObject* const gate = World::AddObject("Gate");
    gate->SetPosition(Gate);
    std::vector<double> measured;
    for (int frame = 0; frame < FramesBefore + FramesMeasured; ++frame)
    {
        if (std::ssize(World::FindAll<CustomerScript>()) < customers)
            SendCustomer(*gate);
        Loop::RunFrame(Time::PhysicsStep);
        double all = 0;
        for (const auto& [service, milliseconds] : Loop::costs)
            all += milliseconds;
        if (frame >= FramesBefore)
            measured.push_back(all);
    }
    CheckThatTheyEat(customers);
    Loop::EndRun();
    return Median(measured);
}
