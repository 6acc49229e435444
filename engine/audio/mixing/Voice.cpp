/*
 * Turns a voice's settings into a volume for each ear and reads its sound at any pitch into the
 * stereo mix. EarVolumes() gives the goal, and Voice::Play() moves the remembered ears towards it
 * block by block while position runs through the samples. Between calls position stays inside the
 * sound unless the voice is over, which the reading relies on.
 */
#include "engine/audio/mixing/Voice.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

glm::vec2 EarVolumes(const VoiceSettings& settings, const Listener& listener)
{
    if (settings.spatialShare <= 0)
        return glm::vec2(settings.volume);

    const glm::vec3 way = settings.place - listener.position;
    const float distance = glm::length(way);
    // The lower limit keeps the division below from dividing by zero if reach equals
    // fullVolumeDistance. With 1.5 and 25, a sound 13.25 metres away has farness 0.5 and loudness
    // 0.25.
    const float fadingWay = std::max(settings.reach - settings.fullVolumeDistance, 0.01f);
    const float farness = std::clamp((distance - settings.fullVolumeDistance) / fadingWay, 0.0f, 1.0f);
    const float loudness = (1 - farness) * (1 - farness);

    constexpr float ArmsLength = 1;  // nearer by, a small step must not throw the sound from ear to ear
    constexpr float Widest = 0.8f;   // the far ear always hears a little
    const float side = glm::dot(way, listener.rotation * glm::vec3(1, 0, 0)) / std::max(distance, ArmsLength);
    // An eighth of a turn lies in the middle, where both ears get 1. Fully to the right the left
    // ear gets about 0.22 and the right 1.40; the squares always add up to the same.
    const float angle = (1 + side * Widest) * 0.785398f;
    const glm::vec2 placed = glm::vec2(std::cos(angle), std::sin(angle)) * (loudness * 1.414214f);
    return glm::mix(glm::vec2(1), placed, std::min(settings.spatialShare, 1.0f)) * settings.volume;
}

bool Voice::Play(const Sound& sound, float pitch, bool loops, glm::vec2 earVolumes, float* stereo, int frames)
{
    const bool isHeard = stereo && !sound.GetSamples().empty() && !(IsSilent() && earVolumes == glm::vec2(0));
    if (!isHeard)
    {
        ears = earVolumes;
        position += static_cast<double>(pitch) * frames;
        return StaysInside(sound.Frames(), loops);
    }

    // half of the way in each block, for a jump in volume is heard as a click
    const glm::vec2 before = ears.x < 0 ? earVolumes : ears;
    const glm::vec2 halfWay = (before + earVolumes) * 0.5f;
    constexpr float Unheard = 0.001f;
    // Halving alone would take very long to arrive. Going from 1 to 0 in both ears, this jumps to
    // 0 in the eleventh block, and then IsSilent() lets Mixer end a stopped voice.
    ears = glm::distance(halfWay, earVolumes) < Unheard ? earVolumes : halfWay;

    const int16_t* const samples = sound.GetSamples().data();
    const size_t end = sound.Frames(), channels = sound.channels;
    const glm::vec2 step = (ears - before) / (32768.0f * static_cast<float>(frames));
    glm::vec2 volumes = before / 32768.0f;
    for (int i = 0; i < frames; ++i)
    {
        const size_t frame = static_cast<size_t>(position);
        const float share = static_cast<float>(position - static_cast<double>(frame));
        const int16_t* const here = samples + frame * channels;
        // After the last frame comes the first, so that a loop has no gap. At position 10.25 one
        // hears three quarters of frame 10 and a quarter of frame 11.
        const int16_t* const next = frame + 1 < end ? here + channels : samples;
        const float left = here[0] + (next[0] - here[0]) * share;
        const float right = here[channels - 1] + (next[channels - 1] - here[channels - 1]) * share;
        stereo[2 * i] += left * volumes.x;
        stereo[2 * i + 1] += right * volumes.y;
        volumes += step;
        position += pitch;
        if (position >= static_cast<double>(end) && !StaysInside(end, loops))
            return false;
    }
    return true;
}

/// Goes back to the beginning if the sound loops. False if it is over.
bool Voice::StaysInside(size_t end, bool loops)
{
    if (position < static_cast<double>(end))
        return true;
    if (!loops || end == 0)
        return false;
    // Keeps what went beyond the end: with 1000 frames, 1000.4 becomes 0.4 and 2500 becomes 500.
    // An unheard voice can skip several rounds at once.
    position = std::fmod(position, static_cast<double>(end));
    return true;
}
