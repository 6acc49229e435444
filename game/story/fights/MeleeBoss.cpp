/*
 * Walks after the player until she is near, then turns to her and triggers a blow once he has
 * rested. The blow itself lands when the animation reports its "hit" moment, and her distance is
 * measured again then.
 */
#include "game/story/fights/MeleeBoss.h"

#include "engine/animation/Animator.h"
#include "engine/base/Chance.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/audio/AudioManager.h"

DESCRIBE(MeleeBoss)
{
    StoryBoss::Describe(description);
    FIELDS(walkSpeed, distToStartHitPlayer, distToHitPlayer, restAfterBlow);
}

void MeleeBoss::OnCreated()
{
    StoryBoss::OnCreated();
    animator->momentReached.Add(this, &MeleeBoss::ReachMoment);
}

bool MeleeBoss::IsStriking() const { return animator->GetState() == "blow"; }

void MeleeBoss::ChaseAndStrike(float speed)
{
    const bool isNear = IsPlayerWithin(distToStartHitPlayer);
    // Held at zero during a blow, so the rest counts from its end. It also grows while he walks:
    // he may strike as soon as he arrives.
    rested = IsStriking() ? 0 : rested + Time::Delta();
    agent->SetEnabled(!isNear && !IsStriking());
    agent->speed = speed;
    if (agent->IsEnabled())
        return agent->SetDestination(GetPlayerPosition());
    FacePlayer();
    if (rested <= restAfterBlow)
        return;
    animator->Set("hitting", static_cast<float>(Chance::Whole(0, 2)));
    animator->SetTrigger("hit");
}

void MeleeBoss::ReachMoment(const std::string& moment)
{
    if (moment == "hit")
        HitPlayer();
}

void MeleeBoss::HitPlayer()
{
    AudioManager::Instance()->PlaySFXAtPoint("Ch1BossPunch", object->GetPosition());
    // He starts a blow within 1.7 metres and reaches 2.2, so half a metre gained in time can save
    // her.
    if (IsPlayerWithin(distToHitPlayer))
        TakeMoney();
}
