#pragma once
class btDiscreteDynamicsWorld;
class Collider;
struct Lump;

/// Knows which colliders touch each other, and tells their listeners. Only this folder calls it.
namespace Meetings
{
void Find(btDiscreteDynamicsWorld& world);                          // after a physics step
void FindPassed(btDiscreteDynamicsWorld& world, const Lump& lump);  // triggers that it has flown through
void Tell();

void End(const Collider& collider);  // all that it has, at once
void WakeTouching(const Collider& collider);
}  // namespace Meetings
