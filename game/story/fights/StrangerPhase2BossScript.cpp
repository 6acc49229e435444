/*
 * Chases and strikes for a while, then charges, flies up out of sight and comes down on
 * landingTarget. While he is up, that ring follows a place before the player, then lies still and
 * goes on filling. Punches reach him while he charges and recovers, but not from take-off to
 * landing. The agent is off for the whole jump; ChaseAndStrike decides about it again afterwards.
 */
#include "game/story/fights/StrangerPhase2BossScript.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/story/fights/DangerZone.h"

using glm::vec3;

DESCRIBE(StrangerPhase2BossScript)
{
    MeleeBoss::Describe(description);
    FIELDS(timeToStartChargingJump, jumpChargeDur, jumpingUpTweenDur, midAirDur, landingTargetStopFollowingPlayerDur,
           landingTweenDur, landingRecoveryDur, jumpChargeParticle, jumpingParticle, landingTarget);
}

void StrangerPhase2BossScript::Fly(vec3 to, float seconds)
{
    MoveTo(object, to, {.seconds = seconds, .ease = EaseType::easeInOutCubic});
}

/// Before her eyes, but on her side of a wall.
static vec3 FindPlaceToLand()
{
    constexpr vec3 beforeHerEyes{0, 0, 1.2f};
    constexpr float near = 1;
    const SceneObject& player = *PlayerScript::Instance()->object;
    // Looks for walkable ground within 1 metre of the point before her. If there is none, or the
    // way from her to it is blocked, he lands where she stands.
    const auto place = Navigation::FindNearest(player.ToWorld(beforeHerEyes), near);
    return place && Navigation::IsWayFree(player.GetPosition(), *place) ? *place : player.GetPosition();
}

Routine StrangerPhase2BossScript::Fight()
{
    constexpr vec3 outOfSight{0, 25, 0};
    while (true)
    {
        for (float seconds = 0; seconds < timeToStartChargingJump || IsStriking(); seconds += Time::Delta())
        {
            ChaseAndStrike();
            co_await NextFrame();
        }

        agent->SetEnabled(false);
        Cry();
        animator->Set("jumpCharge", 1);
        jumpChargeParticle->Play();
        co_await Seconds(jumpChargeDur);

        SetUntouchable(true);
        animator->Set("jumpCharge", 0);
        animator->Set("midAir", 1);
        AudioManager::Instance()->PlaySFXAtPoint("Ch2BossJump", object->GetPosition());
        jumpChargeParticle->Stop();
        jumpingParticle->object->SetPosition(object->GetPosition());
        jumpingParticle->Play();
        // Not awaited, so the ring moves meanwhile. midAirDur therefore counts from take-off and
        // has to outlast jumpingUpTweenDur, or this flight would still pull at him when the next
        // begins.
        Fly(object->GetPosition() + outOfSight, jumpingUpTweenDur);
        for (float seconds = 0; seconds < midAirDur; seconds += Time::Delta())
        {
            if (seconds < landingTargetStopFollowingPlayerDur)
                landingTarget->Follow(FindPlaceToLand());
            landingTarget->Announce(seconds / midAirDur);
            co_await NextFrame();
        }

        // He rose from where he stood, so he is moved across while out of sight: for a ring at (4,
        // 0, 7) he falls from (4, 25, 7).
        const vec3 ground = landingTarget->object->GetPosition();
        object->SetPosition(ground + outOfSight);
        animator->Set("midAir", 0);
        Fly(ground, landingTweenDur);
        co_await Seconds(landingTweenDur);

        AudioManager::Instance()->PlaySFXAtPoint("Ch2BossLand", ground);
        animator->Set("landingRecover", 1);
        // Only now, when he has touched the ground, does it matter whether she is inside.
        landingTarget->Hit();
        SetUntouchable(false);
        co_await Seconds(landingRecoveryDur);
        animator->Set("landingRecover", 0);
    }
}

void StrangerPhase2BossScript::OnDisabled()
{
    // The jump can break off at any step, and Fight does not clear these when it starts.
    for (const char* const parameter : {"jumpCharge", "midAir", "landingRecover"})
        animator->Set(parameter, 0);
}
