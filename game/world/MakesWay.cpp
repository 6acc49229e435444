/*
 * Startles the people within reach who are not sitting, and sends each of them to the side on
 * which they already are. The side is found in this object's own space, and the step is then
 * turned into the world's.
 */
#include "game/world/MakesWay.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/npcs/NpcMovement.h"
#include "game/npcs/Sociable.h"

DESCRIBE(MakesWay)
{
    FIELDS(reach);
    OPERATION(MakeWay);
}

static void JumpAside(SceneObject& person, glm::vec3 way)
{
    constexpr float seconds = 0.3f, fright = 1.4f;
    NpcMovement& movement = *person.GetComponent<NpcMovement>();
    // The walk is held for 1.4 seconds while the jump takes 0.3, so they stand for about 1.1
    // before they go on.
    movement.isWaiting = true;
    CallLater(&movement, fright, [&movement] { movement.isWaiting = false; });
    person.GetComponent<Animator>()->SetTrigger("startle-1");
    constexpr float slack = 0.4f;
    // If there is no walkable place within 0.4 metres of the goal, they start but stay where they
    // are.
    if (const auto place = person.GetComponent<NavAgent>()->FindNearest(person.GetPosition() + way, slack))
        MoveTo(&person, *place, {.seconds = seconds, .ease = EaseType::easeOutQuad});
}

void MakesWay::MakeWay()
{
    constexpr float width = 0.9f;
    for (const Sociable* passerBy : Sociable::GetRunning())
    {
        if (!passerBy || glm::distance(passerBy->object->GetPosition(), object->GetPosition()) > reach)
            continue;
        if (passerBy->object->GetComponent<NpcMovement>()->IsSitting())
            continue;
        // Somebody at x = -2 goes 0.9 metres farther to the left, so nobody crosses the path.
        const bool isOnTheRight = object->ToLocal(passerBy->object->GetPosition()).x > 0;
        JumpAside(*passerBy->object, object->GetRotation() * glm::vec3(isOnTheRight ? width : -width, 0, 0));
    }
}
