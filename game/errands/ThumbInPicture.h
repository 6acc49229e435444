#pragma once
#include "game/errands/FollowsErrand.h"

/// In the corner of each photo that the errand asks for there is a thumb, and it comes nearer from one to the next.
class ThumbInPicture : public FollowsErrand
{
public:
    void Describe(Description& description) override;

protected:
    void ShowShareDone(float share) override;
    void ShowNothing() override;

private:
    Ref<SceneObject> thumb;
    float growth = 2;  // how much larger it would be after the last one
};
