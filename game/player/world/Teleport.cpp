/*
 * Moves whatever enters the trigger to the target or to the exit that the target's own Teleport
 * names. Before the move, the arriving collider is noted at the other end, so that two linked
 * teleports don't toss it back and forth.
 */
#include "game/player/world/Teleport.h"

#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/Layer.h"
#include "game/player/body/Player.h"

#include <optional>

DESCRIBE(Teleport) { FIELDS(playerOnly, target, rotateToTargetDir, outClip, inClip, exit); }

static constexpr float Volume = 0.5f;

void Teleport::OnCreated()
{
    if (!target)
    {
        LogWarning("{}: Target can't be null", object->name);
        // Without a target the whole object is switched off, not just this component.
        object->SetActive(false);
    }
    else if (target.Get() == object)
        LogError("{}: Target can't be itself", object->name);
}

static void Put(SceneObject& thing, glm::vec3 position, std::optional<glm::quat> rotation)
{
    thing.SetPosition(position);
    if (rotation)
        thing.SetRotation(*rotation);
}

bool Teleport::IsTaking(const Collider& other) const
{
    const Body* const body = other.GetBody();
    // The same collider is refused for 0.1 s after it was sent here; others may enter meanwhile.
    const bool hasJustArrived = &other == arrived.Get() && Time::Now() < arrivedTime + 0.1;
    if (!target || !body || body->IsKinematic() || hasJustArrived)
        return false;
    // With playerOnly off, things on the player's layer that are not the player herself are still
    // left alone.
    return Player::Is(*other.object) || (!playerOnly && other.object->layer != Layer::Player);
}

void Teleport::OnTriggerEnter(Collider& other)
{
    if (!IsTaking(other))
        return;
    Teleport* const arrival = target->GetComponent<Teleport>();
    if (arrival)
    {
        // This has to be noted before the move, which may set off the other trigger.
        arrival->arrived = &other;
        arrival->arrivedTime = Time::Now();
    }

    // The exit belongs to the arrival, not to this teleport; the own exit serves those who are
    // sent here.
    const SceneObject& place = arrival && arrival->exit ? *arrival->exit : *target;
    std::optional<glm::quat> rotation;
    if (rotateToTargetDir)
        rotation = place.GetRotation();
    if (Player::Is(*other.object))
    {
        // The arrival sound is played for the player only, and comes from the other teleport if
        // there is one.
        Audio::PlayAt(arrival ? arrival->inClip : inClip, target->GetPosition(), Volume);
        Player::instance->Teleport(place.GetPosition(), rotation);
    }
    else
        Put(*other.GetBody()->object, place.GetPosition(), rotation);
    Audio::PlayAt(outClip, object->GetPosition(), Volume);
}
