/*
 * Aims for a while, has the animator start the throw, and lets moments of the animation decide
 * when the thing appears in the hand and when the projectile leaves it. AimAndThrow only gathers
 * time and sets a trigger; ReachMoment, hooked up in OnCreated, does the rest. The states "pitch"
 * and "puff" tie the two together: in them the aiming time stays at zero and the moments count.
 */
#include "game/story/fights/ThrowingBoss.h"

#include "engine/animation/Animator.h"
#include "engine/people/PersonView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "game/core/audio/AudioManager.h"
#include "game/story/fights/BossProjectile.h"

DESCRIBE(ThrowingBoss)
{
    StoryBoss::Describe(description);
    FIELDS(projectileTemplate, projectileSpawnPos, thingInHand, shootSound, shootDelay, projectileThrownDuration);
}

void ThrowingBoss::OnCreated()
{
    StoryBoss::OnCreated();
    animator->momentReached.Add(this, &ThrowingBoss::ReachMoment);
}

void ThrowingBoss::AimAndThrow()
{
    FacePlayer();
    // Once shootDelay is reached, the trigger is set again in each call until a throwing state
    // begins and puts this back to 0.
    aimed = IsThrowing() ? 0 : aimed + Time::Delta();
    if (aimed >= shootDelay)
        animator->SetTrigger("shoot");
}

bool ThrowingBoss::IsThrowing() const { return animator->GetState() == "pitch" || animator->GetState() == "puff"; }

void ThrowingBoss::ReachMoment(const std::string& moment)
{
    if (IsThrowing() && moment == "windup")
        Take(thingInHand);
    else if (IsThrowing() && (moment == "throw" || moment == "shoot"))
        ThrowProjectile();
}

void ThrowingBoss::Take(const std::string& thing) { object->GetComponent<PersonView>()->Take(thing); }

void ThrowingBoss::ThrowProjectile()
{
    Take("");
    if (!shootSound.empty())
        AudioManager::Instance()->PlaySFXAtPoint(shootSound, object->GetPosition());
    constexpr glm::vec3 chest{0, 0.3f, 0};  // above the middle of her body
    const SceneObject* const thrown = World::Instantiate(
        *projectileTemplate, {.parent = object->GetParent(), .position = projectileSpawnPos->GetPosition()});
    // The player's position is read once, as the projectile leaves.
    thrown->GetComponent<BossProjectile>()->Throw(*this, GetPlayerPosition() + chest, projectileThrownDuration);
}
