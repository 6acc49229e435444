#include "game/story/FollowingQueue.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/interaction/PlayerScript.h"
#include "game/npcs/NpcMovement.h"

#include <algorithm>
#include <utility>

using glm::vec3;

DESCRIBE(FollowingQueue) { FIELDS(thing, gap); }

static constexpr float step = 0.25f;  // metres from one remembered place to the next

static vec3 GetPlayerFeet()
{
    constexpr float middle = 0.8f;
    return PlayerScript::Instance()->object->GetPosition() - vec3(0, middle, 0);
}

void FollowingQueue::OnFrame()
{
    if (thing && thing->IsActiveSelf())
        return;
    RememberWay(GetPlayerFeet());
    const auto customers = object->GetComponentsInChildren<NpcMovement>();
    constexpr float politeness = 0.4f;  // metres more to the first one, whom she wants to see
    for (std::size_t i = 0; i < customers.size(); ++i)
    {
        const auto back = static_cast<std::size_t>((politeness + gap * static_cast<float>(i + 1)) / step);
        Follow(*customers[i], back < way.size() ? way[back] : customers[i]->object->GetPosition());
    }
    constexpr float patience = 1.2f;
    const bool isServed = secondsStill > patience;
    if (std::exchange(holdOutMoney, isServed) == isServed || !isServed)
        return;
    for (const NpcMovement* customer : customers)
        customer->object->GetComponent<Animator>()->SetTrigger("give");
}

void FollowingQueue::RememberWay(vec3 player)
{
    const bool hasMoved = way.empty() || glm::distance(player, way.front()) > step;
    secondsStill = hasMoved ? 0 : secondsStill + Time::Delta();
    if (!hasMoved)
        return;
    way.insert(way.begin(), player);
    constexpr std::size_t longest = 40;
    way.resize(std::min(way.size(), longest));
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
        customer.TurnTo(way.front() - customer.object->GetPosition());
}
