/*
 * Sets a gesture off on the animators of people within reach, like a wave that runs outwards from
 * this object.
 */
#include "game/world/Contagious.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(Contagious)
{
    FIELDS(reach);
    OPERATION(Spread);
}

void Contagious::Spread(const std::string& gesture)
{
    constexpr float secondsPerMetre = 0.08f;
    for (const PersonView* person : PersonView::GetRunning())
    {
        if (!person)
            continue;
        auto* const animator = person->object->GetComponent<Animator>();
        const float distance = glm::distance(person->object->GetPosition(), object->GetPosition());
        // Somebody 10 metres away starts after 0.8 seconds. The gesture is captured by value
        // because the call outlasts this method.
        if (animator && distance < reach)
            CallLater(animator, distance * secondsPerMetre, [animator, gesture] { animator->SetTrigger(gesture); });
    }
}
