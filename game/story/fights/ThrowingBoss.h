#pragma once
#include "game/core/audio/AudioID.h"
#include "game/story/fights/StoryBoss.h"

/// One who throws things at the player. They leave the hand at a moment of the movement.
class ThrowingBoss : public StoryBoss
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnDown() override { Take(""); }
    void AimAndThrow();  // in each frame of that
    bool IsThrowing() const;

private:
    void ReachMoment(const std::string& moment);
    void ThrowProjectile();
    void Take(const std::string& thing);

    const SceneObject* projectileTemplate = nullptr;
    Ref<SceneObject> projectileSpawnPos;
    std::string thingInHand;  // of data/look, until he throws it
    AudioID shootSound;
    PlatformNumber shootDelay{2.5f}, projectileThrownDuration{1.2f};  // seconds; then it is where she stood
    float aimed = 0;
};
