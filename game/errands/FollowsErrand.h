#pragma once
#include "engine/scene/Scene.h"
#include "game/quests/errands/MiniQuestData.h"

/// Something that changes with an errand.
class FollowsErrand : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;
    bool IsGoingOn() const;  // there is still something to do

    /// 0 to 1. What has changed stays so until the player leaves the place, also when the errand is over.
    virtual void ShowShareDone(float /*share*/) {}

    virtual void ShowNothing() {}  // she is not on it, or no longer

    MiniQuestID errandID;

private:
    void Follow();
};
