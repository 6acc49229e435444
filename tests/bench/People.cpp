/*
 * Times the frames of a crowd: it furnishes a floor with chairs, areas and walkers, runs the loop
 * and keeps the median cost of each service. MeasurePeople drives all of it, while the passengers
 * choose their own destinations from frame to frame. Chance is seeded before anything is placed,
 * so the order of the calls in Furnish decides where things stand.
 */
#include "tests/bench/People.h"

#include "engine/base/Chance.h"
#include "engine/loop/Loop.h"
#include "engine/navigation/NavAgent.h"
#include "engine/people/PersonView.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/ContactListeners.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "tests/bench/Median.h"

#include <cstdio>
#include <cstdlib>

namespace
{
constexpr float FloorSize = 60;
constexpr int Furniture = 1500;
constexpr int Areas = 40;
constexpr int FramesBefore = 300, FramesMeasured = 600;

glm::vec3 AnyPlace()
{
    // One metre less than half the floor, so places lie at most 29 m from the middle along each
    // side.
    constexpr float half = FloorSize / 2 - 1;
    return {Chance::Number(-half, half), 0, Chance::Number(-half, half)};
}

/// Has a little to do in each frame.
struct FurniturePiece : Component
{
    void OnFrame() override { age += Time::Delta(); }
    float age = 0;
};

struct Area : Component, TriggerListener
{
    void OnTriggerEnter(Collider&) override { ++visitors; }
    void OnTriggerExit(Collider&) override { --visitors; }
    int visitors = 0;
};

/// Walks from one point to the next, and makes sure twice a second where to.
struct Passenger : Component
{
    void OnCreated() override
    {
        agent = object->GetComponent<NavAgent>();
        view = object->GetComponent<PersonView>();
        // Each starts at a random point of the half second, which spreads the calls of
        // SetDestination over many frames instead of one.
        timer = Chance::Number(0, 0.5f);
        destination = AnyPlace();
    }
    void OnFrame() override
    {
        timer += Time::Delta();
        if (timer < 0.5f)
            return;
        timer = 0;
        // The next goal comes a metre before the last is reached, which keeps people moving for
        // CheckThatTheyWalk.
        if (agent->HasArrived() || agent->GetRemainingDistance() < 1)
            destination = AnyPlace();
        agent->SetDestination(destination);
    }
    void OnLateFrame() override  // somebody in the middle sees them all
    {
        view->seenFrom = glm::length(object->GetPosition());
        view->GetSkeleton();
    }

    NavAgent* agent = nullptr;
    PersonView* view = nullptr;
    glm::vec3 destination{0};
    float timer = 0;
};

// The position is the middle of the underside, for the box is shifted up by half its height: the
// floor, at -1 and 1 m high, has its top at 0.
void AddBox(const char* name, int layer, glm::vec3 position, glm::vec3 size, bool isTrigger)
{
    SceneObject* object = World::AddObject(name);
    object->layer = layer;
    object->SetPosition(position);
    auto* box = object->AddComponent<BoxCollider>();
    box->isTrigger = isTrigger;
    box->SetSize(size, {0, size.y / 2, 0});
}

void Furnish(int people)
{
    AddBox("Floor", 0, {0, -1, 0}, {FloorSize, 1, FloorSize}, false);
    for (int i = 0; i < Furniture; ++i)
    {
        AddBox("Chair", 12, AnyPlace(), {0.34f, 0.6f, 0.34f}, false);
        // Relies on the object that AddBox has just made being the last in the list.
        World::GetObjects().back()->AddComponent<FurniturePiece>();
    }
    for (int i = 0; i < Areas; ++i)
    {
        AddBox("Area", 8, AnyPlace(), {4, 2, 4}, true);
        World::GetObjects().back()->AddComponent<Area>();
    }
    const SceneObject& person = *World::GetTemplate("Stroller");
    for (int i = 0; i < people; ++i)
    {
        SceneObject* added = World::Instantiate(person, {.position = AnyPlace()});
        for (const auto& component : added->GetComponents())
            if (const std::string& name = NameOf(typeid(*component)); name == "Stroller" || name == "Sociable")
                World::Destroy(component.get());
        added->AddComponent<Passenger>();
    }
}

void CheckThatTheyWalk(int people)
{
    int walking = 0;
    for (const Passenger* passenger : World::FindAll<Passenger>())
        walking += glm::length(passenger->agent->GetVelocity()) > 0.8f;
    // Of 60 people, 54 must be faster than 0.8 at this moment.
    if (walking >= people * 0.9f)
        return;
    std::fprintf(stderr, "only %d of %d people are walking\n", walking, people);
    std::exit(1);
}
}  // namespace

const PeopleCosts& MeasurePeople(int count)
{
    static std::map<int, PeopleCosts> known;
    // An empty entry has not been measured yet. References into a std::map outlast later
    // insertions, so callers may keep theirs.
    PeopleCosts& costs = known[count];
    if (!costs.empty())
        return costs;

    Chance::Seed(1);
    Furnish(count);
    std::map<std::string, std::vector<double>> measured;
    for (int frame = 0; frame < FramesBefore + FramesMeasured; ++frame)
    {
        Loop::RunFrame(Time::PhysicsStep);
        if (frame < FramesBefore)
            continue;
        double all = 0;
        for (const auto& [service, milliseconds] : Loop::costs)
        {
            measured[std::string(service)].push_back(milliseconds);
            all += milliseconds;
        }
        // Summed frame by frame, so "frame" is the median of the sums and not the sum of the
        // medians.
        measured["frame"].push_back(all);
    }
    CheckThatTheyWalk(count);
    Loop::EndRun();
    for (auto& [service, values] : measured)
        costs[service] = Median(values);
    return costs;
}
