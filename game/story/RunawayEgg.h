#pragma once
#include "engine/scene/Scene.h"

/// Rolls round its parent, always as fast as whoever runs after it, and comes to the feet of whoever stands still.
/// Only there it can be caught.
class RunawayEgg : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    float ChooseSpeed(float wayToPlayer);
    void Roll(float way);

    float radius = 1.7f;  // of its course, in metres

    float angle = 0;
    float rolled = 0;
    float secondsStill = 0;
};
