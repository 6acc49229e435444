/*
 * Makes the raw wave of a layer in a buffer of zeros as long as rise, hold and fall together. Tone
 * and voice walk along their pitch with a Phase, while a strike takes only the beginning of the
 * pitch. Noise and voice draw from the caller's chance, so another number of draws here changes
 * what later layers get.
 */
#include "engine/audio/effects/Sources.h"

#include "engine/audio/basics/Sound.h"
#include "engine/audio/effects/Filter.h"

#include <cmath>

static constexpr float Turn = 6.2831853f;

namespace
{
/// The place in a wave, from 0 to 1, of a tone whose pitch moves and wobbles.
class Phase
{
public:
    Phase(const Layer& layer, const Curve& pitch, float pitchFactor, size_t samples)
        : layer(layer), pitch(pitch), pitchFactor(pitchFactor), samples(static_cast<float>(samples))
    {
    }

    float Next()
    {
        // The share of a wave that passes in one sample. RoundedSaw uses it too, so Next must come
        // first.
        step = pitch.At(count / samples) * pitchFactor / SampleRate;
        // Wobble is in semitones: 12 would swing a whole octave up and down.
        if (layer.wobble > 0)
            step *= std::exp2(layer.wobble / 12 * std::sin(Turn * layer.wobbleRate * count / SampleRate));
        count += 1;
        phase += step;
        phase -= std::floor(phase);
        return phase;
    }

    /// Rounds the jump of a saw, which would ring with tones that are not in it.
    float RoundedSaw(float place) const
    {
        float rounding = 0;
        // Both sides of the jump are bent to meet at 0: place 0 gives -1 + 1, and just below 1 it
        // is 1 - 1. A step of 0 enters neither branch, so nothing is divided by it.
        if (place < step)
            rounding = -(1 - place / step) * (1 - place / step);
        else if (place > 1 - step)
            rounding = (1 - (1 - place) / step) * (1 - (1 - place) / step);
        return 2 * place - 1 - rounding;
    }

private:
    const Layer& layer;
    const Curve& pitch;
    float pitchFactor, samples;
    float phase = 0, step = 0, count = 0;
};
}

static void MakeTone(const Layer& layer, Phase phase, std::vector<float>& samples)
{
    for (float& sample : samples)
    {
        const float place = phase.Next();
        switch (layer.wave)
        {
        case Wave::Sine: sample = std::sin(Turn * place); break;
        case Wave::Triangle: sample = 1 - 4 * std::fabs(place - 0.5f); break;
        case Wave::Saw: sample = phase.RoundedSaw(place); break;
        case Wave::Pulse:
            // Two saws 0.3 apart leave a flat wave: -0.3 for 70 percent of the time and 0.7 for
            // the rest, so its mean is 0.
            sample = 0.5f * (phase.RoundedSaw(place) - phase.RoundedSaw(std::fmod(place + 0.3f, 1.0f)));
            break;
        }
    }
}

static void MakeNoise(const Layer& layer, std::vector<float>& samples, SeededChance& chance)
{
    const float share = layer.grain / SampleRate;
    for (float& sample : samples)
    {
        sample = chance.Next();
        // A second draw decides whether there is a crackle. The cube keeps the sign and makes
        // middling ones faint: 0.5 becomes 0.125.
        if (layer.grain > 0)  // few crackles are loud
            sample = std::fabs(chance.Next()) < share ? sample * sample * sample : 0;
    }
}

static void MakeStrike(const Layer& layer, float hertz, std::vector<float>& samples)
{
    if (!layer.material)
        return;
    for (const Partial& partial : *layer.material)
    {
        const float step = Turn * hertz * partial.pitch / SampleRate;
        // Half a turn a sample is the highest tone that samples can hold. Partials near or above
        // it would come back as wrong, lower ones.
        if (step > 0.9f * Turn / 2)
            continue;
        const float seconds = layer.fall * partial.length;
        // a spring that swings out: each sample follows from the two before it
        const float fading = std::exp(-6.9f / (seconds * SampleRate));  // by 60 decibels
        // Gives volume * fading^(i - 1) * sin(i * step) without a sine for each sample. Both
        // factors are fixed for the whole strike, so neither a pitch curve nor a wobble can move
        // it.
        const float swing = 2 * fading * std::cos(step), loss = fading * fading;
        float before = 0, now = partial.volume * std::sin(step);
        // Sample 0 is left out because the sine is 0 there.
        for (size_t i = 1; i < samples.size(); ++i)
        {
            samples[i] += now;
            const float next = swing * now - loss * before;
            before = now;
            now = next;
        }
    }
}

static void MakeVoice(const Layer& layer, Phase phase, std::vector<float>& samples, SeededChance& chance)
{
    if (layer.vowels.empty())
        return;
    constexpr float BandVolumes[3] = {1, 0.6f, 0.3f};
    Filter mouth[3];
    Curve bands[3];
    // Each band gets a curve with one point for each vowel, so several vowels are spread evenly
    // over the length.
    for (int band = 0; band < 3; ++band)
        for (const Vowel* vowel : layer.vowels)
            bands[band].points.push_back(vowel->hertz[band]);

    for (size_t i = 0; i < samples.size(); ++i)
    {
        // The same throat feeds all three bands side by side. A breath of 0.1 makes it nine parts
        // saw and one part noise.
        const float throat = phase.RoundedSaw(phase.Next()) * (1 - layer.breath) + chance.Next() * layer.breath;
        for (int band = 0; band < 3; ++band)
        {
            if (i % 32 == 0)
                mouth[band].SetPitch(bands[band].At(static_cast<float>(i) / static_cast<float>(samples.size())), 7);
            mouth[band].Take(throat);
            samples[i] += mouth[band].Band() * BandVolumes[band];
        }
    }
}

std::vector<float> MakeSource(const Layer& layer, const Curve& pitch, float pitchFactor, SeededChance& chance)
{
    std::vector<float> samples(static_cast<size_t>(layer.Length() * SampleRate));
    const Phase phase(layer, pitch, pitchFactor, samples.size());
    switch (layer.source)
    {
    case Source::Tone: MakeTone(layer, phase, samples); break;
    case Source::Noise: MakeNoise(layer, samples, chance); break;
    case Source::Strike: MakeStrike(layer, pitch.At(0) * pitchFactor, samples); break;
    case Source::Voice: MakeVoice(layer, phase, samples, chance); break;
    }
    return samples;
}
