#pragma once
#include "engine/navigation/Avoidance.h"
#include "engine/physics/Bounds.h"

#include <vector>

class NavAgent;

/// All agents that are switched on, as they walk round each other and round whoever walks by himself.
class Traffic
{
public:
    static void Add(NavAgent& agent) { agents.push_back(&agent); }
    static void Remove(NavAgent& agent) { std::erase(agents, &agent); }

    static void GoOn();
    static bool IsAnybodyNear(const Bounds& bounds, float distance);  // seen from above
    static void FollowMesh();                                         // when that has changed
    static void EndRun() { lastPlanned = 0; }

private:
    struct Pedestrian
    {
        NavAgent* agent;  // null for a Walker, and for whoever only stands there
        int priority;
        float height;
        glm::vec2 wanted;  // velocity
        Passer seen;       // by others
    };

    static void FindPaths();
    static std::vector<Pedestrian> GetPedestrians();
    static glm::vec2 ChooseVelocity(const std::vector<Pedestrian>& pedestrians, std::size_t index);

    static inline std::vector<NavAgent*> agents;
    static inline std::size_t lastPlanned = 0;
};
