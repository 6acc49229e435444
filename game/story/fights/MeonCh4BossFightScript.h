#pragma once
#include "game/story/fights/ThrowingBoss.h"

/// Throws from afar, and changes his place now and then.
class MeonCh4BossFightScript : public ThrowingBoss
{
public:
    void Describe(Description& description) override;

protected:
    void OnDisabled() override;
    Routine Fight() override;

private:
    std::vector<Ref<SceneObject>> shootingPos;
    PlatformNumber timeToMove{9};  // seconds
};
