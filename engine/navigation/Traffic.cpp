#include "engine/navigation/Traffic.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Route.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>

using glm::vec2;
using glm::vec3;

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

    const std::vector<Walker> walkers = GetWalkers();
    std::vector<vec2> velocities;
    for (std::size_t i = 0; i < walkers.size(); ++i)
        velocities.push_back(ChooseVelocity(walkers, i));
    for (std::size_t i = 0; i < walkers.size(); ++i)
        walkers[i].agent->Walk(velocities[i], walkers[i].wanted);
}

/// They take turns, however many ask at once.
void Traffic::FindPaths()
{
    constexpr int pathsPerFrame = 8;
    int found = 0;
    for (std::size_t i = 0; i < agents.size() && found < pathsPerFrame; ++i)
    {
        lastPlanned = (lastPlanned + 1) % agents.size();
        const NavAgent& agent = *agents[lastPlanned];
        if (!agent.IsPlaced() || !agent.destination || !agent.route->NeedsPath())
            continue;
        agent.route->FindPath();
        ++found;
    }
}

/// From left to right, so that neighbours are not far from each other in the list.
std::vector<Traffic::Walker> Traffic::GetWalkers()
{
    const auto fromAbove = [](vec3 place) { return vec2(place.x, place.z); };
    std::vector<Walker> walkers;
    for (NavAgent* agent : agents)
    {
        if (!agent->IsPlaced() || agent->AwaitsDestruction())
            continue;
        const vec2 wanted = agent->GetWantedVelocity();
        const bool givesWay = agent->avoidsOthers && wanted != vec2(0);
        const float radius = agent->radius * (1 - agent->GetSlimness());
        walkers.push_back({agent, wanted, {fromAbove(*agent->placed), fromAbove(agent->velocity), radius, givesWay}});
    }
    std::ranges::sort(walkers, {}, [](const Walker& walker) { return walker.seen.position.x; });
    return walkers;
}

vec2 Traffic::ChooseVelocity(const std::vector<Walker>& walkers, std::size_t index)
{
    const Walker& self = walkers[index];
    if (!self.seen.givesWay || self.agent->HasLostPatience())
        return self.wanted;

    constexpr float sight = 2;
    constexpr float storey = 1.5f;
    std::vector<Passer> others;
    const auto look = [&](const Walker& other)
    {
        const int priority = other.agent->avoidancePriority;
        const bool isNear = glm::distance(other.seen.position, self.seen.position) < sight
                            && std::abs(other.agent->placed->y - self.agent->placed->y) < storey;
        if (!isNear || priority > self.agent->avoidancePriority)
            return;
        others.push_back(other.seen);
        others.back().givesWay = other.seen.givesWay && priority == self.agent->avoidancePriority;
    };
    const auto isInReach = [&](const Walker& other)
    { return std::abs(other.seen.position.x - self.seen.position.x) < sight; };
    for (std::size_t i = index; i > 0 && isInReach(walkers[i - 1]); --i)
        look(walkers[i - 1]);
    for (std::size_t i = index + 1; i < walkers.size() && isInReach(walkers[i]); ++i)
        look(walkers[i]);
    return AvoidOthers(self.seen, self.wanted, others);
}
