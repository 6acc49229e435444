#pragma once
#include <glm/vec3.hpp>
#include <optional>

class NavMesh;

/// Where people can walk: on the floor between the still things of the scene.
/// Furniture that is placed, moved or taken away in play is noticed by itself, also if it has a kinematic body.
namespace Navigation
{
std::optional<glm::vec3> FindNearest(glm::vec3 to, float within);
std::optional<glm::vec3> FindRandom(glm::vec3 around, float within);  // one can walk there from that place
std::optional<float> GetPathLength(glm::vec3 from, glm::vec3 to);     // nothing if no way leads there
bool IsWayFree(glm::vec3 from, glm::vec3 to);                         // straight ahead

void GoOn();  // for the loop: moves all agents
void EndRun();

NavMesh& GetMesh();  // for agents
}  // namespace Navigation
