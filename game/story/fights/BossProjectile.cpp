/*
 * Gives a thing the start velocity that brings it to a point in a given time, and makes it cost
 * the player money once if she touches it before activeDur is over.
 */
#include "game/story/fights/BossProjectile.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"
#include "game/player/body/Player.h"
#include "game/story/fights/StoryBoss.h"

DESCRIBE(BossProjectile) { FIELDS(activeDur); }

void BossProjectile::Launch(Body& thing, glm::vec3 at, float secondsToFly)
{
    // Gravity shifts the flight by g·t²/2, so g·t/2 comes off the start velocity: with 2 seconds
    // and a pull of -10, it sets off 10 m/s more upwards. The time must not be 0.
    const glm::vec3 fall = thing.HasGravity() ? Physics::gravity * secondsToFly / 2.0f : glm::vec3(0);
    thing.SetVelocity((at - thing.object->GetPosition()) / secondsToFly - fall);
}

void BossProjectile::Throw(StoryBoss& by, glm::vec3 at, float secondsToFly)
{
    boss = &by;
    Launch(*object->GetComponent<Body>(), at, secondsToFly);
    CallLater(this, activeDur, [this] { World::Destroy(object); });
}

void BossProjectile::OnTriggerEnter(Collider& other)
{
    if (!Player::Is(*other.object))
        return;
    if (boss)
        boss->TakeMoney();
    World::Destroy(object);
}
