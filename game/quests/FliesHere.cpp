/*
 * Moves the object in an arc from another object to its own place whenever it is enabled, turning
 * it once on the way, and raises onLanded at the end.
 */
#include "game/quests/FliesHere.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Arc.h"

using glm::vec3;

DESCRIBE(FliesHere) { FIELDS(from, height, seconds, onLanded); }

void FliesHere::OnCreated()
{
    place = object->GetLocalPosition();
    angles = object->GetLocalAngles();
}

void FliesHere::OnEnabled()
{
    const vec3 start = from->GetPosition(), end = object->GetPosition();
    const auto fly = [this, start, end](float share)
    {
        const vec3 lift(0, height * GetArc(share), 0);
        object->SetPosition(glm::mix(start, end, share) + lift);
        object->SetLocalAngles(angles + vec3(360 * share, 0, 0));
    };
    fly(0);
    flight = Tweens::Run(this, {.seconds = seconds, .onDone = [this] { Land(); }}, fly);
}

void FliesHere::Land()
{
    object->SetLocalAngles(angles);
    onLanded.Raise();
}

void FliesHere::OnDisabled()
{
    Tweens::Cancel(flight);
    // OnEnabled takes the current position as the end of the flight, so one broken off halfway
    // must not leave the object there.
    object->SetLocalPosition(place);
    object->SetLocalAngles(angles);
}
