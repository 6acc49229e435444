/*
 * Measures a finished sound: its length, loudness, peak, middle pitch and how its energy is spread
 * in time. Loudness is taken from all channels as they are stored, the rest from their mean. The
 * sound must have been made and have at least one frame, since the first and last are read without
 * a check.
 */
#include "engine/audio/measuring/Measures.h"

#include "engine/audio/basics/Decibels.h"
#include "engine/audio/basics/Loudness.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

using Spectrum = std::vector<std::complex<float>>;

// A Fourier transform in place that halves its input again and again, so the size must be a power
// of two.
static void Transform(Spectrum& values)
{
    const size_t size = values.size();
    if (size < 2)
        return;
    Spectrum even(size / 2), odd(size / 2);
    for (size_t i = 0; i < size / 2; ++i)
    {
        even[i] = values[2 * i];
        odd[i] = values[2 * i + 1];
    }
    Transform(even);
    Transform(odd);
    for (size_t i = 0; i < size / 2; ++i)
    {
        const float angle = -2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(size);
        const std::complex<float> turned = std::polar(1.0f, angle) * odd[i];
        values[i] = even[i] + turned;
        values[i + size / 2] = even[i] - turned;
    }
}

/// The pitch that has half of the energy below it.
static float CentreOf(const std::vector<float>& mono)
{
    size_t size = 1;
    while (size < mono.size())
        size *= 2;
    // Zeros fill it up to the power of two that Transform needs.
    Spectrum spectrum(size);
    std::copy(mono.begin(), mono.end(), spectrum.begin());
    Transform(spectrum);

    const auto energy = [&](size_t i) { return std::norm(spectrum[i]); };
    float all = 0, below = 0;
    // Place 0 is only a constant offset, and the upper half mirrors the lower one for real input.
    for (size_t i = 1; i < size / 2; ++i)
        all += energy(i);
    size_t centre = 1;
    while (centre < size / 2 && below < all / 2)
        below += energy(centre++);
    return static_cast<float>(centre) * SampleRate / static_cast<float>(size);
}

Measures Measure(const Sound& sound)
{
    std::vector<float> mono(sound.Frames()), all;
    for (size_t i = 0; i < sound.samples.size(); ++i)
    {
        all.push_back(static_cast<float>(sound.samples[i]) / 32768);
        mono[i / sound.channels] += all.back() / static_cast<float>(sound.channels);
    }

    Measures measures;
    measures.seconds = sound.Seconds();
    // The same 0.2 seconds over which MakeEffect sets the loudness, so the two can be compared.
    measures.loudness = LoudnessOf(all, sound.channels, 0.2f);
    measures.centre = CentreOf(mono);
    // A sound that starts or ends far from 0 clicks.
    measures.edge = std::max(std::fabs(mono.front()), std::fabs(mono.back()));

    float peak = 0, loudest = 0, soft = 0;
    double energy = 0, heard = 0;
    for (size_t i = 0; i < mono.size(); ++i)
    {
        peak = std::max(peak, std::fabs(mono[i]));
        energy += mono[i] * mono[i];
        soft += (mono[i] * mono[i] - soft) * 0.005f;  // over about 5 ms
        // The attack ends up at the loudest smoothed moment, and the first of equal ones counts.
        if (soft > loudest)
        {
            loudest = soft;
            measures.attack = static_cast<float>(i) / SampleRate;
        }
    }
    measures.peak = DecibelsOfFactor(peak);
    // The body is the time by which nine tenths of the energy have passed. In pure silence the
    // loop never runs and body keeps its default.
    for (size_t i = 0; i < mono.size() && heard < 0.9 * energy; ++i)
    {
        heard += mono[i] * mono[i];
        measures.body = static_cast<float>(i) / SampleRate;
    }
    return measures;
}
