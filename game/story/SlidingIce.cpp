/*
 * Turns a punch into a short glide straight towards the goal, and reports when the last one has
 * ended.
 */
#include "game/story/SlidingIce.h"

#include "engine/scene/Describe.h"

#include <algorithm>

DESCRIBE(SlidingIce) { FIELDS(goal, perPunch, onPunched, onArrived); }

bool SlidingIce::Punched(bool /*isOneHit*/)
{
    const glm::vec3 place = object->GetPosition(), way = goal->GetPosition() - place;
    const float length = glm::length(way), metres = std::min(perPunch, length);
    constexpr float near = 0.05f;
    // Already there: the punch is refused, and the division by length below never meets zero.
    if (length < near)
        return false;
    constexpr float secondsPerMetre = 0.25f;
    TweenCourse course{.seconds = metres * secondsPerMetre, .ease = EaseType::easeOutCubic};
    // min returns length itself on the last stretch, so the exact comparison holds.
    if (metres == length)
        course.onDone = [this] { onArrived.Raise(); };
    // Two glides at once would pull it to different places.
    Tweens::Cancel(glide);
    glide = MoveTo(object, place + way / length * metres, course);
    onPunched.Raise();
    return true;
}
