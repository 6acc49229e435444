#pragma once
#include "game/errands/FollowsErrand.h"

/// Gets rounder with all that moves in. When everybody is there, somebody puts the light on.
class FrogBelly : public FollowsErrand
{
public:
    void Describe(Description& description) override;

protected:
    void ShowShareDone(float share) override;

private:
    float breadthWhenFull = 1.3f;
    Ref<SceneObject> light;
};
