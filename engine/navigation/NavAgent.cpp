/*
 * Walks an object along a route over the mesh. FindPlace ties object and route together,
 * GetWantedVelocity says where the agent would like to go, and Walk takes the velocity chosen in
 * the end and moves both. The last two read `placed` unchecked, so they need an agent for whom
 * IsPlaced holds.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/navigation/Navigation.h"
#include "engine/navigation/Route.h"
#include "engine/navigation/Traffic.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Heading.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>

using glm::vec2;
using glm::vec3;

DESCRIBE(NavAgent)
{
    FIELDS(speed, acceleration, turningSpeed, radius, stoppingDistance, avoidancePriority, avoidsOthers);
}

NavAgent::NavAgent() = default;
NavAgent::~NavAgent() = default;

void NavAgent::OnEnabled()
{
    if (!route)
        route = std::make_unique<Route>(Navigation::GetMesh());
    Traffic::Add(*this);
}

void NavAgent::OnDisabled()
{
    Traffic::Remove(*this);
    Stop();
    placed.reset();
    velocity = vec3(0);
}

// Only noted here; the route learns of it when it is next asked or in FindPlace.
void NavAgent::SetDestination(vec3 newDestination) { destination = newDestination; }
void NavAgent::Stop() { destination.reset(); }
// Leaves `placed` as it was, so FindPlace notices the difference and puts the route down anew.
void NavAgent::Warp(vec3 position) { object->SetPosition(position); }

float NavAgent::GetRemainingDistance()
{
    if (!destination)
        return 0;
    if (!IsPlaced())
        return glm::distance(object->GetPosition(), *destination);
    route->SetDestination(*destination);
    if (route->NeedsPath())
        route->FindPath();
    return route->GetLength();
}

bool NavAgent::HasArrived()
{
    constexpr float tolerance = 0.05f;
    const float near = stoppingDistance + tolerance;
    if (!destination)
        return false;
    if (IsPlaced())
    {
        route->SetDestination(*destination);
        // Spares the search for a path while even the direct way is too long.
        if (route->GetDirectLength() > near)
            return false;
    }
    return GetRemainingDistance() <= near;
}

std::optional<vec3> NavAgent::FindNearest(vec3 to, float within) const
{
    return IsPlaced() ? route->FindNearest(to, within) : std::nullopt;
}

bool NavAgent::IsPlaced() const { return placed && route->IsOnMesh(); }

void NavAgent::FindPlace()
{
    // If the object is not where PutObject left it, somebody else has moved it, and the old
    // velocity no longer counts.
    if (!IsPlaced() || placed != object->GetPosition())
    {
        velocity = vec3(0);
        route->PutDown(object->GetPosition());
        if (route->IsOnMesh())
            PutObject(route->GetPosition());
        isOnStep = false;
    }
    if (IsPlaced() && destination)
        route->SetDestination(*destination);
}

void NavAgent::PutObject(vec3 position)
{
    object->SetPosition(position);
    // Read back from the object, so that FindPlace compares like with like even if setting it
    // rounds.
    placed = object->GetPosition();
}

/// A step is climbed, not jumped.
vec3 NavAgent::GetNextPlace() const
{
    vec3 place = route->GetPosition();
    // Height changes by at least 2 per second, even for slow walkers: at 60 frames a second a step
    // of 0.3 takes about 9 frames.
    const float most = std::max(2.0f, glm::length(velocity)) * Time::Delta();
    place.y = glm::clamp(place.y, placed->y - most, placed->y + most);
    return place;
}

vec2 NavAgent::GetWantedVelocity()
{
    if (!destination)
        return vec2(0);
    const Route::Corner corner = route->GetNextCorner();
    const vec2 way(corner.position.x - placed->x, corner.position.z - placed->z);
    const float distance = glm::length(way);
    if (!corner.isLast)
        return way / distance * speed;
    constexpr float there = 0.01f;
    const float left = distance - stoppingDistance;
    if (left < there)
        return vec2(0);
    // The least of full speed, the speed from which it can still brake in time, and the one that
    // covers the rest in this frame. With an acceleration of 8 and 0.25 left, braking allows 2.
    return way / distance * std::min({speed, std::sqrt(2 * acceleration * left), left / Time::Delta()});
}

void NavAgent::Walk(vec2 chosen, vec2 wanted)
{
    const float seconds = Time::Delta();
    // Compares the velocity of the last frame with the wish. heldUp grows while it stays below 70
    // percent and shrinks again otherwise.
    const bool isHeldUp = glm::length(velocity) < 0.7f * glm::length(wanted);
    heldUp = glm::clamp(heldUp + (isHeldUp ? seconds : -seconds), 0.0f, LongPatience + 0.5f);

    const vec3 change = vec3(chosen.x, 0, chosen.y) - velocity;
    const float most = acceleration * seconds;
    velocity += glm::length(change) > most ? glm::normalize(change) * most : change;
    // One who stands still in the middle of a step goes on until the height is reached.
    if (velocity == vec3(0) && !isOnStep)
        return;
    const vec3 before = *placed;
    route->MoveTo(before + velocity * seconds);
    PutObject(GetNextPlace());
    isOnStep = placed->y != before.y;
    // What the route did not allow is taken off the velocity, so an agent stopped by an edge does
    // not keep its speed.
    vec3 moved = (*placed - before) / seconds;
    moved.y = 0;
    if (glm::length(moved) < glm::length(velocity))  // else furniture has been put on it, and it has stepped out
        velocity = moved;

    constexpr float slow = 0.1f;
    if (glm::length(velocity) > slow)
        TurnTo(velocity);
}

void NavAgent::TurnTo(vec3 direction)
{
    const float now = object->GetAngles().y;
    // The shorter way round: from 350 to 10 degrees it is 20, not -340.
    const float turn = std::remainder(GetHeading(direction) - now, 360.0f);
    const float most = turningSpeed * Time::Delta();
    object->SetAngles({0, now + glm::clamp(turn, -most, most), 0});
}
