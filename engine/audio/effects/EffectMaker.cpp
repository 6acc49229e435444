/*
 * Turns a recipe into finished 16-bit samples. For each time a layer comes, its raw source is
 * made, filtered, given its envelope and added to one mix at its moment. The mix then goes through
 * echo, room, closing of the round, loudness and trimming, in that order. One chance, seeded with
 * the recipe's name, runs through all layers, so a draw added or left out changes what comes after
 * it.
 */
#include "engine/audio/effects/EffectMaker.h"

#include "engine/audio/basics/Loudness.h"
#include "engine/audio/effects/Filter.h"
#include "engine/audio/effects/Room.h"
#include "engine/audio/effects/Sources.h"

#include <algorithm>
#include <cmath>

/// Starts and ends at exactly 0, so nothing clicks.
static float Envelope(const Layer& layer, float seconds)
{
    if (seconds < layer.rise)
        return seconds / layer.rise;
    const float falling = (seconds - layer.rise - layer.hold) / layer.fall;
    if (falling <= 0)
        return 1;
    // what is struck fades by itself and only needs its end
    const float left = std::max(0.0f, 1 - falling);
    // Halfway down the fall, left is 0.5: other sources are at 0.125 by then, while a strike stays
    // at 1 until the last quarter.
    return layer.source == Source::Strike ? std::min(1.0f, 4 * left) : left * left * left;
}

static void PassThrough(const Curve& pitch, float narrow, float (Filter::*output)() const, std::vector<float>& samples)
{
    if (pitch.IsEmpty())
        return;
    Filter filter;
    for (size_t i = 0; i < samples.size(); ++i)
    {
        // The pitch follows its curve in steps of 16 samples, which spares a tangent for each one.
        // Sample 0 sets it before the first Take.
        if (i % 16 == 0)
            filter.SetPitch(pitch.At(static_cast<float>(i) / static_cast<float>(samples.size())), narrow);
        filter.Take(samples[i]);
        samples[i] = (filter.*output)();
    }
}

static void Shape(const Layer& layer, std::vector<float>& samples)
{
    for (int time = 0; time < 2; ++time)  // once leaves too much hiss around the band
        PassThrough(layer.band, layer.narrow, &Filter::Band, samples);
    PassThrough(layer.low, layer.narrow, &Filter::Low, samples);
    PassThrough(layer.high, layer.narrow, &Filter::High, samples);
    // The envelope comes after the filters, which would smear its zero ends.
    for (size_t i = 0; i < samples.size(); ++i)
    {
        const float seconds = static_cast<float>(i) / SampleRate;
        // Swings between 0 and 1, starting at 0: a flutter of 0.3 moves the volume between 1 and
        // 0.7.
        const float flutter = 0.5f - 0.5f * std::cos(6.2831853f * layer.flutterRate * seconds);
        samples[i] *=
            Envelope(layer, seconds) * layer.volume.At(seconds / layer.Length()) * (1 - layer.flutter * flutter);
    }
}

static void Add(const std::vector<float>& samples, float at, float volume, std::vector<float>& mix)
{
    const size_t start = static_cast<size_t>(std::max(0.0f, at) * SampleRate);
    mix.resize(std::max(mix.size(), start + samples.size()));
    for (size_t i = 0; i < samples.size(); ++i)
        mix[start + i] += samples[i] * volume;
}

static void AddLayer(const Layer& layer, SeededChance& chance, std::vector<float>& mix)
{
    float at = layer.at;
    for (int time = 0; time < layer.times; ++time)
    {
        const Curve pitch = layer.notes.empty() ? layer.pitch : Curve{{layer.notes[time % layer.notes.size()]}};
        // Chance is drawn even if vary is 0, so changing vary leaves the noise as it is. A draw of
        // 1 at a vary of 1 gives 2^0.5, about 1.41 times the pitch.
        const float pitchFactor = std::exp2(0.5f * layer.vary * chance.Next());
        std::vector<float> samples = MakeSource(layer, pitch, pitchFactor, chance);
        Shape(layer, samples);
        Add(samples, at, 1 + 0.6f * layer.vary * chance.Next(), mix);
        const float share = layer.times < 2 ? 0 : static_cast<float>(time) / static_cast<float>(layer.times - 1);
        at += layer.every.At(share) * (1 + 0.7f * layer.vary * chance.Next());
    }
}

static float PeakOf(const std::vector<float>& samples)
{
    float peak = 0;
    for (const float sample : samples)
        peak = std::max(peak, std::fabs(sample));
    return peak;
}

/// Cuts off what nobody hears and lets the rest end in silence.
static void TrimEnd(std::vector<float>& samples)
{
    // About 48 decibels below the peak. A mix of nothing but zeros is emptied whole.
    const float silence = PeakOf(samples) * 0.004f;
    while (!samples.empty() && std::fabs(samples.back()) <= silence)
        samples.pop_back();

    const size_t fade = std::min<size_t>(samples.size(), SampleRate / 100);
    for (size_t i = 0; i < fade; ++i)
        samples[samples.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
}

/// What rings on after a round is heard over its beginning, so that nobody hears where it begins again.
static void CloseRound(std::vector<float>& samples, float seconds)
{
    const size_t frames = static_cast<size_t>(seconds * SampleRate);
    for (size_t i = frames; i < samples.size(); ++i)
        samples[i % frames] += samples[i];
    samples.resize(frames);

    // It begins at its quietest moment, or its first time would click.
    size_t quietest = 0;
    float least = 2 * PeakOf(samples);
    for (size_t i = 1; i < frames; ++i)
        if (const float edge = std::fabs(samples[i - 1]) + std::fabs(samples[i]); edge < least)
        {
            quietest = i;
            least = edge;
        }
    // The seam now lies between the two neighbours whose sum was least; they were next to each
    // other before, so the wave runs on across it.
    std::rotate(samples.begin(), samples.begin() + static_cast<long>(quietest), samples.end());
}

Samples MakeEffect(const EffectRecipe& recipe)
{
    constexpr float CommonLoudness = -20, EarSeconds = 0.2f;  // ears judge short sounds over about that long

    SeededChance chance(recipe.name);
    std::vector<float> mix;
    for (const Layer& layer : recipe.layers)
        AddLayer(layer, chance, mix);

    const float echoes = recipe.echo > 0 ? recipe.echoTime * 6 : 0;
    // Echo and room write only within the given size and need silence to ring in: an echoTime of
    // 0.15 adds 0.9 + 0.25 seconds.
    mix.resize(mix.size() + static_cast<size_t>((0.25f + echoes) * SampleRate));
    AddEcho(mix, recipe.echo, recipe.echoTime);
    AddRoom(mix, recipe.room);
    if (recipe.round > 0)
        CloseRound(mix, recipe.round);

    SetLoudness(mix, 1, EarSeconds, CommonLoudness + recipe.loud);
    // A round must keep its exact length, and a faded end would be heard at each repeat.
    if (recipe.round == 0)
        TrimEnd(mix);
    return ToSamples(mix);
}
