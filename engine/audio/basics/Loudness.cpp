#include "engine/audio/basics/Loudness.h"

#include "engine/audio/basics/Decibels.h"
#include "engine/audio/basics/Sound.h"

#include <algorithm>

namespace
{
/// One of two filters that weigh tones as ears do; the numbers are for 44.1 kHz.
struct Weighing
{
    double b0, b1, b2, a1, a2;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;

    double Next(double x)
    {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};
}

float LoudnessOf(const std::vector<float>& samples, int channels, float window)
{
    const size_t frames = samples.size() / channels;
    std::vector<double> power(frames + 1);
    for (int channel = 0; channel < channels; ++channel)
    {
        // High tones as ITU-R BS.1770 has them, low ones as A-weighting: it takes many of those to be heard at all.
        Weighing head = {1.5308412300, -2.6509799952, 1.1690790799, -1.6636551133, 0.7125954281};
        Weighing low = {1.1824669123, -2.3649338245, 1.1824669123, -1.8848897163, 0.8864107082};
        for (size_t i = 0; i < frames; ++i)
        {
            const double weighed = low.Next(head.Next(samples[i * channels + channel]));
            power[i + 1] += weighed * weighed;
        }
    }
    for (size_t i = 0; i < frames; ++i)
        power[i + 1] += power[i];

    const size_t length = static_cast<size_t>(window * SampleRate);
    double loudest = 0;
    for (size_t i = 0; i <= frames; ++i)
        loudest = std::max(loudest, power[i] - power[i > length ? i - length : 0]);
    return DecibelsOfFactor(static_cast<float>(std::sqrt(loudest / static_cast<double>(length))));
}

float KeepBelowOne(float sample)
{
    constexpr float Knee = 0.7f;
    const float loudness = std::fabs(sample);
    if (loudness <= Knee)
        return sample;
    return std::copysign(Knee + (1 - Knee) * std::tanh((loudness - Knee) / (1 - Knee)), sample);
}

void SetLoudness(std::vector<float>& samples, int channels, float window, float loudness)
{
    const float highestPeak = FactorOfDecibels(-1);
    constexpr int Rounds = 4;  // what has been bent is a little quieter than it should be
    bool isBent = true;
    for (int round = 0; isBent && round < Rounds; ++round)
    {
        const float factor = FactorOfDecibels(loudness - LoudnessOf(samples, channels, window)) / highestPeak;
        isBent = false;
        for (float& sample : samples)
        {
            const float wanted = sample * factor, possible = KeepBelowOne(wanted);
            isBent |= possible != wanted;
            sample = possible * highestPeak;
        }
    }
}
