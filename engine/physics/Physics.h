#pragma once
#include "engine/physics/Layers.h"

#include <glm/vec3.hpp>
#include <optional>

class Collider;
class SceneObject;

/// What a query has found, and where.
struct Hit
{
    Collider* collider = nullptr;
    SceneObject* object = nullptr;      // the collider's
    SceneObject* bodyObject = nullptr;  // that of the collider's body; without a body the same as `object`
    glm::vec3 point{0};
    glm::vec3 normal{0};  // of the surface
    float distance = 0;
    int triangle = -1;  // of a model, as ModelCollider counts them
};

/// Whether queries see triggers too.
enum class Triggers
{
    Ignored,
    Seen
};

/// Questions about what is where. Answers are right at once, whatever has just been made or moved, and while time
/// stands still. The layer table does not matter here.
namespace Physics
{
inline glm::vec3 gravity{0, -9.81f, 0};

/// The first thing in the way. What a ray begins inside of is not in its way.
std::optional<Hit> CastRay(glm::vec3 from, glm::vec3 direction, float distance, LayerMask layers = allLayers,
                           Triggers triggers = Triggers::Ignored);

/// Everything in the way, the nearest first.
std::vector<Hit> CastRayThrough(glm::vec3 from, glm::vec3 direction, float distance, LayerMask layers = allLayers,
                                Triggers triggers = Triggers::Ignored);

/// An upright or lying capsule, by the middles of its two ends. With both in one place it is a ball.
struct Capsule
{
    glm::vec3 begin{0};
    glm::vec3 end{0};
    float radius = 0;
};

/// The first thing that the capsule would bump into. What it touches where it begins is not in its way.
std::optional<Hit> CastCapsule(const Capsule& capsule, glm::vec3 direction, float distance,
                               LayerMask layers = allLayers);
std::optional<Hit> CastBall(glm::vec3 middle, float radius, glm::vec3 direction, float distance,
                            LayerMask layers = allLayers);

std::vector<Collider*> FindInCapsule(const Capsule& capsule, LayerMask layers = allLayers,
                                     Triggers triggers = Triggers::Ignored);
std::vector<Collider*> FindInBall(glm::vec3 middle, float radius, LayerMask layers = allLayers);

/// Solids that reach into the trigger. What it only stands on or leans against does not.
std::vector<Collider*> FindInTrigger(const Collider& trigger, LayerMask layers = allLayers);

// For the loop.
void RunStep();
void ShowSmoothBodies(float share);  // of the way that they went in the last step
void EndRun();
}  // namespace Physics
