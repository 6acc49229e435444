/*
 * Moves the agents on by one frame. GoOn lets them find their place, has a few paths planned,
 * takes down where everybody is, and from that one list chooses a velocity for each pedestrian
 * before any agent walks. So nobody reacts to a neighbour who has already moved in the same frame.
 * The agents and the turn for paths are static and last from frame to frame.
 */
#include "engine/navigation/Traffic.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Route.h"
#include "engine/navigation/StandsInTheWay.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Walker.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>

using glm::vec2;
using glm::vec3;

// Measures to the nearest point of the box and takes the larger of the x and z parts. Beside a box
// from x 0 to 4, an agent at x 5 is 1 away; one above or below it is 0 away, whatever the height.
bool Traffic::IsAnybodyNear(const Bounds& bounds, float distance)
{
    const auto isNear = [&](const NavAgent* agent)
    {
        const vec3 place = agent->object->GetPosition();
        const vec3 beside = place - glm::clamp(place, bounds.low, bounds.high);
        return std::max(std::abs(beside.x), std::abs(beside.z)) < distance;
    };
    return std::ranges::any_of(agents, isNear);
}

void Traffic::FollowMesh()
{
    for (NavAgent* agent : agents)
        agent->route->FollowMesh();
}

void Traffic::GoOn()
{
    if (Time::Delta() <= 0)
        return;
    for (NavAgent* agent : agents)
        if (!agent->AwaitsDestruction())
            agent->FindPlace();
    FindPaths();

    const std::vector<Pedestrian> pedestrians = GetPedestrians();
    std::vector<vec2> velocities;
    for (std::size_t i = 0; i < pedestrians.size(); ++i)
        velocities.push_back(ChooseVelocity(pedestrians, i));
    // Those without an agent are in the list to be avoided, not to be moved.
    for (std::size_t i = 0; i < pedestrians.size(); ++i)
        if (NavAgent* agent = pedestrians[i].agent)
            agent->Walk(velocities[i], pedestrians[i].wanted);
}

/// They take turns, however many ask at once.
void Traffic::FindPaths()
{
    constexpr int pathsPerFrame = 8;
    int found = 0;
    // Goes round once at most, and whoever needs no path uses up none of the eight. If 20 agents
    // keep asking and lastPlanned is 0, the first frame serves 1 to 8, the next 9 to 16, the third
    // 17 to 19 and 0 to 4.
    for (std::size_t i = 0; i < agents.size() && found < pathsPerFrame; ++i)
    {
        // The remainder also brings the index back into range after agents have been removed.
        lastPlanned = (lastPlanned + 1) % agents.size();
        const NavAgent& agent = *agents[lastPlanned];
        if (!agent.IsPlaced() || !agent.destination || !agent.route->NeedsPath())
            continue;
        agent.route->FindPath();
        ++found;
    }
}

static vec2 FromAbove(vec3 place) { return {place.x, place.z}; }

/// From left to right, so that neighbours are not far from each other in the list.
std::vector<Traffic::Pedestrian> Traffic::GetPedestrians()
{
    std::vector<Pedestrian> pedestrians;
    for (NavAgent* agent : agents)
    {
        if (!agent->IsPlaced() || agent->AwaitsDestruction())
            continue;
        const vec2 wanted = agent->GetWantedVelocity();
        const bool givesWay = agent->avoidsOthers && wanted != vec2(0);
        const float radius = agent->radius * (1 - agent->GetSlimness());
        pedestrians.push_back({agent,
                               agent->avoidancePriority,
                               agent->placed->y,
                               wanted,
                               {FromAbove(*agent->placed), FromAbove(agent->velocity), radius, givesWay}});
    }
    for (const Walker* walker : Walker::GetRunning())
    {
        const auto* const body = walker ? walker->object->GetComponent<Body>() : nullptr;
        const auto* const collider = walker ? walker->object->GetComponent<Collider>() : nullptr;
        // Whoever has an agent as well is left to the loop above; listed here too, he would be an
        // obstacle to himself.
        if (!body || !collider || walker->object->GetComponent<NavAgent>())
            continue;
        const Bounds bounds = collider->GetBounds();
        const Passer seen{FromAbove(bounds.low + bounds.high) * 0.5f, FromAbove(body->GetVelocity()),
                          (bounds.high.x - bounds.low.x) / 2, /*givesWay*/ false};
        pedestrians.push_back({nullptr, /*priority*/ 0, bounds.low.y, vec2(0), seen});
    }
    for (const StandsInTheWay* person : StandsInTheWay::GetRunning())
    {
        const auto* const agent = person ? person->object->GetComponent<NavAgent>() : nullptr;
        // With the agent switched off the person still stands there, so only a running one is
        // passed over.
        if (!person || (agent && agent->IsRunning()))
            continue;
        const vec3 place = person->object->GetPosition();
        const Passer seen{FromAbove(place), vec2(0), person->radius, /*givesWay*/ false};
        pedestrians.push_back({nullptr, /*priority*/ 0, place.y, vec2(0), seen});
    }
    // ChooseVelocity stops at the first neighbour too far to the side, which is right only in this
    // order.
    std::ranges::sort(pedestrians, {}, [](const Pedestrian& pedestrian) { return pedestrian.seen.position.x; });
    return pedestrians;
}

vec2 Traffic::ChooseVelocity(const std::vector<Pedestrian>& pedestrians, std::size_t index)
{
    const Pedestrian& self = pedestrians[index];
    // Whoever has no agent has givesWay false, so the test ends before it would follow the null
    // pointer.
    if (!self.seen.givesWay || self.agent->HasLostPatience())
        return self.wanted;

    constexpr float sight = 2;
    constexpr float storey = 1.5f;
    std::vector<Passer> others;
    const auto look = [&](const Pedestrian& other)
    {
        const vec2 away = other.seen.position - self.seen.position;
        const bool isNear = glm::dot(away, away) < sight * sight && std::abs(other.height - self.height) < storey;
        // Lower numbers have the right of way. With priority 50 one ignores a 70, but walks round
        // a 30 and counts on no help from him; two of 50 can both give way.
        if (!isNear || other.priority > self.priority)
            return;
        others.push_back(other.seen);
        others.back().givesWay = other.seen.givesWay && other.priority == self.priority;
    };
    const auto isInReach = [&](const Pedestrian& other)
    { return std::abs(other.seen.position.x - self.seen.position.x) < sight; };
    // The difference in x is never more than the whole distance, so behind the first who is out of
    // reach nobody can be in sight.
    for (std::size_t i = index; i > 0 && isInReach(pedestrians[i - 1]); --i)
        look(pedestrians[i - 1]);
    for (std::size_t i = index + 1; i < pedestrians.size() && isInReach(pedestrians[i]); ++i)
        look(pedestrians[i]);
    return AvoidOthers(self.seen, self.wanted, others);
}
