/*
 * Turns a finished sound into the numbers that tests compare. Measure scales the 16-bit samples to
 * floats and keeps them for the loudness, while a mono mix serves the rest: the centre comes from
 * a Fourier transform, the loudness on a phone from a high-pass filter. That filter overwrites the
 * mix, so it has to run last.
 */
#include "tests/engine/audio/Measures.h"

#include "engine/audio/basics/Decibels.h"
#include "engine/audio/basics/Loudness.h"
#include "engine/audio/effects/Filter.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <complex>
#include <numbers>

using Frequency = std::complex<float>;

/// The frequencies in every `stride`th of the samples; `size` is a power of 2.
static void Transform(const float* samples, size_t stride, Frequency* spectrum, size_t size)
{
    if (size == 1)
    {
        *spectrum = *samples;
        return;
    }
    // Doubling the stride parts even from odd samples without a copy: 8 samples become two
    // transforms of 4, one in each half of the spectrum.
    const size_t half = size / 2;
    Transform(samples, 2 * stride, spectrum, half);
    Transform(samples + stride, 2 * stride, spectrum + half, half);
    for (size_t i = 0; i < half; ++i)
    {
        const float angle = -2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(size);
        const Frequency turned = std::polar(1.0f, angle) * spectrum[i + half];
        // The upper half is written first, as it needs the old value of the lower.
        spectrum[i + half] = spectrum[i] - turned;
        spectrum[i] += turned;
    }
}

/// The pitch that has half of the energy below it.
static float CentreOf(std::vector<float> mono)
{
    // Zeros fill the sound up to a power of 2, as Transform demands: 3000 samples become 4096.
    const size_t size = std::bit_ceil(mono.size());
    mono.resize(size);
    std::vector<Frequency> spectrum(size);
    Transform(mono.data(), 1, spectrum.data(), size);

    const auto energy = [&](size_t i) { return std::norm(spectrum[i]); };
    float all = 0, below = 0;
    // Bin 0 is a constant offset, not a pitch, and the upper half mirrors the lower for real
    // samples.
    for (size_t i = 1; i < size / 2; ++i)
        all += energy(i);
    size_t centre = 1;
    while (centre < size / 2 && below < all / 2)
        below += energy(centre++);
    return static_cast<float>(centre) * SampleRate / static_cast<float>(size);
}

static void PlayOnPhone(std::vector<float>& mono)
{
    constexpr float Lowest = 300, Sharpness = 0.7f;
    // A second pass steepens the cut; its new Filter remembers nothing of the first.
    for (int time = 0; time < 2; ++time)
    {
        Filter speaker;
        speaker.SetPitch(Lowest, Sharpness);
        for (float& sample : mono)
        {
            speaker.Take(sample);
            sample = speaker.High();
        }
    }
}

Measures Measure(const Sound& sound)
{
    std::vector<float> mono(sound.Frames()), all;
    for (const int16_t sample : sound.GetSamples())
    {
        all.push_back(static_cast<float>(sample) / 32768);
        // The index of the sample divided by the channels is its frame: in stereo, samples 0 and 1
        // both go to frame 0.
        mono[(all.size() - 1) / sound.channels] += all.back() / static_cast<float>(sound.channels);
    }

    Measures measures;
    measures.seconds = static_cast<float>(sound.Frames()) / SampleRate;
    measures.loudness = LoudnessOf(all, sound.channels, 0.2f);
    measures.centre = CentreOf(mono);
    measures.edge = std::max(std::fabs(mono.front()), std::fabs(mono.back()));

    float peak = 0;
    for (const float sample : mono)
        peak = std::max(peak, std::fabs(sample));
    measures.peak = DecibelsOfFactor(peak);
    PlayOnPhone(mono);
    measures.onPhone = LoudnessOf(mono, 1, 0.2f);
    return measures;
}
