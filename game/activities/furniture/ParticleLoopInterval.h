#pragma once
#include "engine/render/Particles.h"

/// Plays an effect again and again.
class ParticleLoopInterval : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override { countdown = interval; }
    void OnFrame() override;

private:
    Ref<Particles> particle;
    float interval = 0;   // seconds, also before the first time; 0 = never
    float countdown = 0;  // until the next time
};
