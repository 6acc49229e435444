/*
 * Moves a line of customers along the player's trail and makes them hold out money when she stands
 * still. OnFrame waits until `thing` is gone or inactive, then extends the trail, gives each child
 * a spot further back on it and lets Follow choose between running, walking and turning.
 */
#include "game/story/FollowingQueue.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NpcMovement.h"

#include <utility>

using glm::vec3;

DESCRIBE(FollowingQueue) { FIELDS(thing, gap); }

void FollowingQueue::OnFrame()
{
    if (thing && thing->IsActiveSelf())
        return;
    // The trail grows here, so this has to come before the spots are looked up.
    secondsStill = way.Follow() ? 0 : secondsStill + Time::Delta();
    const auto customers = object->GetComponentsInChildren<NpcMovement>();
    constexpr float politeness = 0.4f;  // metres more to the first one, whom she wants to see
    for (std::size_t i = 0; i < customers.size(); ++i)
    {
        // With a gap of 0.95 the first stands 1.35 m back along the trail, the second 2.3 m. If
        // the trail is still too short, the customer's own position is the target and nobody
        // walks.
        const auto spot = way.FindSpotBehind(politeness + gap * static_cast<float>(i + 1));
        Follow(*customers[i], spot ? spot->position : customers[i]->object->GetPosition());
    }
    constexpr float patience = 1.2f;
    const bool isServed = secondsStill > patience;
    // Compares the old state with the new one, so the trigger is set once per stop, in the frame
    // where 1.2 s are exceeded.
    if (std::exchange(holdOutMoney, isServed) == isServed || !isServed)
        return;
    for (const NpcMovement* customer : customers)
        customer->object->GetComponent<Animator>()->SetTrigger("give");
}

/// Whoever has fallen behind runs.
void FollowingQueue::Follow(NpcMovement& customer, vec3 place) const
{
    constexpr float near = 0.35f, far = 1.8f;
    const float distance = glm::distance(customer.object->GetPosition(), place);
    if (distance > far)
        customer.RunTo(place);
    else if (distance > near)
        customer.WalkTo(place);
    else if (customer.HasArrived())
        customer.TurnTo(PlayerScript::Instance()->object->GetPosition() - customer.object->GetPosition());
}
