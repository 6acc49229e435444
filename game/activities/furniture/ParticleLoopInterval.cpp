/*
 * Counts the interval down by frame time, plays the effect at zero and starts over with the full
 * interval.
 */
#include "game/activities/furniture/ParticleLoopInterval.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"

DESCRIBE(ParticleLoopInterval) { FIELDS(particle, interval); }

void ParticleLoopInterval::OnFrame()
{
    if (countdown <= 0)
        return;
    countdown -= Time::Delta();
    if (countdown > 0)
        return;
    countdown = interval;
    particle->Play();
}
