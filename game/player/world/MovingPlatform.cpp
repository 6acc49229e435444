#include "game/player/world/MovingPlatform.h"

#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/tween/Ease.h"

#include <cmath>

DESCRIBE(MovingPlatform) { FIELDS(speed, moveOffset, rotate); }

void MovingPlatform::OnStarted()
{
    body = object->GetComponent<Body>();
    body->SetKinematic(true);
    startPosition = object->GetPosition();
}

/// The share of the way that lies behind it: there in so many seconds, and back in as many.
static float ShareOfWay(double time, float seconds)
{
    const float round = static_cast<float>(std::fmod(time / seconds, 2));
    return Ease(EaseType::easeInOutSine, 1 - std::abs(1 - round));
}

void MovingPlatform::OnPhysicsStep()
{
    if (speed > 0 && moveOffset != glm::vec3(0))
        body->MoveTo(startPosition + moveOffset * ShareOfWay(Time::Now(), glm::length(moveOffset) / speed));
    if (rotate != glm::vec3(0))
        body->TurnTo(glm::normalize(object->GetRotation() * RotationOf(rotate * Time::PhysicsStep)));
}
