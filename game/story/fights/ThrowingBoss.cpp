#include "game/story/fights/ThrowingBoss.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Describe.h"
#include "engine/scene/World.h"
#include "engine/time/Time.h"
#include "game/story/fights/BossProjectile.h"

DESCRIBE(ThrowingBoss)
{
    StoryBoss::Describe(description);
    FIELDS(projectileTemplate, projectileSpawnPos, shootDelay, projectileThrownDuration);
}

void ThrowingBoss::OnCreated()
{
    StoryBoss::OnCreated();
    animator->momentReached.Add(this, &ThrowingBoss::ThrowProjectile);
}

void ThrowingBoss::AimAndThrow()
{
    FacePlayer();
    aimed = IsThrowing() ? 0 : aimed + Time::Delta();
    if (aimed >= shootDelay)
        animator->SetTrigger("shoot");
}

bool ThrowingBoss::IsThrowing() const { return animator->GetState() == "pitch" || animator->GetState() == "puff"; }

void ThrowingBoss::ThrowProjectile(const std::string& moment)
{
    if (!IsThrowing() || (moment != "throw" && moment != "shoot"))
        return;
    constexpr glm::vec3 chest{0, 0.3f, 0};  // above the middle of her body
    const SceneObject* const thrown = World::Instantiate(
        *projectileTemplate, {.parent = object->GetParent(), .position = projectileSpawnPos->GetPosition()});
    thrown->GetComponent<BossProjectile>()->Throw(*this, GetPlayerPosition() + chest, projectileThrownDuration);
}
