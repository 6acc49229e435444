#pragma once
#include "game/story/fights/StoryBoss.h"

/// One who throws things at the player. They leave the hand at a moment of the movement.
class ThrowingBoss : public StoryBoss
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void AimAndThrow();  // in each frame of that
    bool IsThrowing() const;

private:
    void ThrowProjectile(const std::string& moment);

    const SceneObject* projectileTemplate = nullptr;
    Ref<SceneObject> projectileSpawnPos;
    FightNumber shootDelay{2.5f}, projectileThrownDuration{1.2f};  // seconds; then it is where she stood
    float aimed = 0;
};
