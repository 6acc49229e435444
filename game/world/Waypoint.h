#pragma once
#include "engine/scene/Listed.h"

#include <glm/vec2.hpp>

class Pedestrian;

namespace Ombrith
{
/// A step of a way that passers-by take; the next one is its next sibling. Or it is a place beside such ways, where one
/// of them may stop and look along its z axis: before a stall, at a shop window, on a chair.
class Waypoint : public Listed<Waypoint>
{
public:
    void Describe(Description& description) override;

    Waypoint* GetNextWaypoint() const;  // null where the way ends

    bool IsTeleport = false;  // the next step is elsewhere: whoever comes goes on from there at once

    bool canPedestrianStopHere = false;
    bool isSkipIdlePos = false;  // nobody stops here now, as before a stall that is closed

    /// Somewhere to stop for somebody who goes from one place to another, kept free for her. Null if there is none, or
    /// if she does not feel like it.
    static Waypoint* ChooseStop(Pedestrian& pedestrian, glm::vec3 from, glm::vec3 to);
    bool IsFree() const;
    void RemoveStoppedPed();

    float PedestrianStopDur() const;     // seconds
    std::vector<std::string> whileHere;  // triggers of her animator: she does one of them
    std::string takesAway;               // a recipe: what she holds when she goes on

private:
    bool IsOnTheWay(glm::vec3 from, glm::vec3 to) const;

    float pedestrianStopChance = 0;  // percent of those who pass
    glm::vec2 pedestrianStopRandomDur{0};
    Ref<Pedestrian> stoppedPedestrian;  // or on her way here
};
}  // namespace Ombrith
