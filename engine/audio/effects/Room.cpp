/*
 * Adds echoes in place. Neither method makes the samples longer, so the caller must leave room at
 * the end.
 */
#include "engine/audio/effects/Room.h"

#include "engine/audio/basics/Sound.h"

void AddRoom(std::vector<float>& samples, float share)
{
    // ways between the walls, in samples; no two have a common factor
    constexpr size_t Ways[] = {557, 683, 811, 953};
    constexpr float Kept = 0.62f, Softness = 0.45f;
    // Each way starts from the untouched sound, not from the echoes of the ways before it.
    const std::vector<float> dry = samples;
    for (const size_t way : Ways)
    {
        std::vector<float> wave(samples.size());
        float soft = 0;
        for (size_t i = way; i < samples.size(); ++i)
        {
            // Each trip loses high tones here and strength by Kept, which must stay below 1 for
            // the ringing to die out.
            soft += (wave[i - way] - soft) * (1 - Softness);
            wave[i] = dry[i - way] + Kept * soft;
            samples[i] += wave[i] * share;
        }
    }
}

void AddEcho(std::vector<float>& samples, float share, float seconds)
{
    const size_t way = static_cast<size_t>(seconds * SampleRate);
    // Going forwards, it also repeats earlier echoes: a share of 0.5 gives 0.5, 0.25, 0.125.
    for (size_t i = way; i < samples.size(); ++i)
        samples[i] += samples[i - way] * share;
}
