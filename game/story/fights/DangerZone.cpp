/*
 * Shows a ring that fills up, and takes money through the boss if the player is inside when it
 * counts. Callers place it with Follow, fill it with Announce in each frame, and end with Hit for
 * one blow or Burn for several. Both hide the ring when they are done.
 */
#include "game/story/fights/DangerZone.h"

#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "game/interaction/PlayerScript.h"
#include "game/story/fights/StoryBoss.h"

#include <algorithm>

DESCRIBE(DangerZone)
{
    FIELDS(radius, secondsBetweenHits, hitMoneyCostFixed, hitMoneyAdditionalCostPercent, boss, ring, fill, smoke);
}

void DangerZone::OnCreated()
{
    ring->SetLocalScale(glm::vec3(2 * radius));
    Announce(0);
}

void DangerZone::Follow(glm::vec3 place)
{
    place.y = object->GetPosition().y;
    object->SetPosition(place);
}

void DangerZone::Announce(float share)
{
    ring->SetActive(share > 0);
    // The lower bound keeps the scale above zero, also when callers pass 0 or less.
    fill->SetLocalScale({glm::vec2(std::clamp(share, 0.001f, 1.0f)), 1});
}

bool DangerZone::IsPlayerInside() const
{
    return PlayerScript::Instance()->GetDistanceTo(object->GetPosition()) <= radius;
}

void DangerZone::Hit()
{
    Announce(0);
    smoke->Play();
    if (IsPlayerInside())
        boss->TakeMoney(hitMoneyCostFixed, hitMoneyAdditionalCostPercent);
}

void DangerZone::Burn(float seconds) { StartRoutine(GoOnBurning(seconds)); }

Routine DangerZone::GoOnBurning(float seconds)
{
    Announce(1);
    smoke->Play();
    // The wait comes first, so that she can still leave: 4 seconds with a hit each second give
    // hits at 1, 2, 3 and 4.
    for (float burnt = secondsBetweenHits; burnt <= seconds; burnt += secondsBetweenHits)
    {
        co_await Seconds(secondsBetweenHits);
        if (IsPlayerInside())
            boss->TakeMoney(hitMoneyCostFixed, hitMoneyAdditionalCostPercent, /*noticeSeconds*/ 0.5f);
    }
    smoke->Stop();
    Announce(0);
}

void DangerZone::OnDisabled() { Announce(0); }
