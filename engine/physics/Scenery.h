#pragma once
#include "engine/physics/Bounds.h"
#include "engine/scene/Event.h"

#include <vector>

class Collider;

/// What people walk on and around: the solids that stand still, such as floors, walls and furniture.
/// People and what is thrown about do not belong to it.
namespace Scenery
{
std::vector<const Collider*> GetWithin(const Bounds& bounds);
std::vector<const Collider*> GetAll();

/// Some of it has come, gone or moved there. Told before the next physics step or query.
inline Event<Bounds> changed;
}  // namespace Scenery
