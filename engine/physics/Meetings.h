#pragma once
class Collider;
struct Lump;

/// Knows which colliders touch each other, and tells their listeners. Only this folder calls it.
namespace Meetings
{
// After a physics step: who touches whom, and then who has to hear of it.
void FindPassed(const Lump& lump);  // what something fast has flown through
void Find();
void Tell();

void End(const Collider& collider);  // all that it has, at once
void WakeTouching(const Collider& collider);
}  // namespace Meetings
