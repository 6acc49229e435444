#pragma once
class btDiscreteDynamicsWorld;

/// Bullet's side of all that is switched on. Only this folder calls it.
namespace BulletWorld
{
btDiscreteDynamicsWorld& Get();
void EndRun();
}  // namespace BulletWorld
