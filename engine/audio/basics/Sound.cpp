/*
 * Holds samples that are made on first need and counts the bytes they take. Make may be called
 * from several threads: one runs the maker, the others wait for it.
 */
#include "engine/audio/basics/Sound.h"

#include <algorithm>
#include <cmath>

Samples ToSamples(const std::vector<float>& waves)
{
    Samples samples;
    samples.reserve(waves.size());
    // Without the clamp, louder waves would overflow 16 bits. Both ends are alike: 1 gives 32767,
    // -1 gives -32767.
    for (const float wave : waves)
        samples.push_back(static_cast<int16_t>(std::lround(std::clamp(wave, -1.0f, 1.0f) * 32767)));
    return samples;
}

Sound::Sound(SoundGroup group, int channels, std::function<Samples()> make, size_t frames)
    : group(group), channels(channels), make(std::move(make)), expectedFrames(frames)
{
}

// A sound that was never made has no samples and takes off 0.
Sound::~Sound() { bytesMade -= samples.size() * sizeof(Samples::value_type); }

void Sound::Make()
{
    std::call_once(making,
                   [this]
                   {
                       samples = make();
                       bytesMade += samples.size() * sizeof(Samples::value_type);
                       // Set last, so that whoever reads it with acquire also sees the finished
                       // samples.
                       isMade.store(true, std::memory_order_release);
                   });
}

float Sound::Seconds()
{
    // Without a known length, only making the sound can tell it.
    if (Frames() == 0)
        Make();
    return static_cast<float>(Frames()) / SampleRate;
}
