#pragma once
#include "game/story/fights/StoryBoss.h"

/// One who comes after the player and strikes when he is near. Each blow is announced: whoever steps back is not hit.
class MeleeBoss : public StoryBoss
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void ChaseAndStrike() { ChaseAndStrike(walkSpeed); }  // in each frame of that
    void ChaseAndStrike(float speed);
    bool IsStriking() const;

private:
    void ReachMoment(const std::string& moment);
    void HitPlayer();

    PlatformNumber walkSpeed{3};                                       // faster than she walks backwards
    PlatformNumber distToStartHitPlayer{1.7f}, distToHitPlayer{2.2f};  // metres
    PlatformNumber restAfterBlow{1.6f};                                // seconds, in which she can strike
    float rested = 0;
};
