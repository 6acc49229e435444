#pragma once
#include "engine/render/ParticleEffect.h"
#include "engine/scene/Listed.h"

/// Plays an effect of data/look/effects/ at its object.
class Particles : public Listed<Particles>
{
public:
    void Describe(Description& description) override;

    void Play();  // from the start
    void Stop();  // nothing more appears; what is there runs out

    /// Apart from that: whether things appear while it plays.
    void SetEmitting(bool isEmittingNow) { isEmitting = isEmittingNow; }

    struct Particle
    {
        const ParticleSort* sort;
        int paint;  // number among those of its sort
        glm::vec3 position, velocity;
        glm::vec3 axis;  // that it spins about
        float spin, size;
        float age, life;
    };
    const std::vector<Particle>& GetParticles() const { return particles; }
    bool IsInWorld() const { return isInWorld; }  // else they go where the object goes

    bool isRealTime = false;  // plays on while the game stands still

private:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    bool IsEmissionOver() const;
    void Emit(const ParticleSort& sort, int count);
    void Move(float seconds);

    const ParticleEffect* effect = nullptr;
    bool playsAtOnce = true;  // whenever it is switched on
    bool isInWorld = true;
    bool switchesObjectOff = false;  // when all has run out; switched on, it plays again

    std::vector<Particle> particles;
    std::vector<float> owed;  // for each sort, parts of a particle
    float time = 0;
    bool isPlaying = false;  // until all has run out
    bool isStopped = false;
    bool isEmitting = true;
};
