#include "engine/audio/mixing/Voice.h"

#include <algorithm>
#include <cmath>

Voice::Voice(VoiceId id, const Sound& sound, const PlaySettings& settings) : id(id), settings(settings), sound(&sound)
{
    volume = {settings.volume, settings.volume, 0};
    if (settings.fadeIn > 0)
    {
        presence.value = 0;
        presence.To(1, settings.fadeIn);
    }
}

void Voice::Stop(float fadeSeconds)
{
    isStopping = true;
    presence.To(0, fadeSeconds);
}

void Voice::Pause()
{
    if (!isStopping)
        presence.To(0, 0);
}

void Voice::Resume()
{
    if (!isStopping)
        presence.To(1, 0);
}

void Voice::MixInto(float* mix, int frames, const Listener& listener, float groupVolume)
{
    const glm::vec2 goal = EarVolumes(listener) * groupVolume;
    if (ears.x < 0)
        ears = goal;
    const glm::vec2 step = (goal - ears) / static_cast<float>(frames);

    for (int i = 0; i < frames && !isOver; ++i)
    {
        if (presence.IsSilent())
        {
            isOver = isStopping;
            break;  // paused: the place in the sound is kept
        }
        ears += step;
        const glm::vec2 heard = NextFrame() * ears * (presence.Next() * volume.Next());
        mix[2 * i] += heard.x;
        mix[2 * i + 1] += heard.y;
    }
    ears = goal;
}

glm::vec2 Voice::EarVolumes(const Listener& listener) const
{
    if (!settings.place)
        return {1, 1};

    constexpr float FullVolumeDistance = 1.5f;  // an arm's length away nothing gets louder
    const glm::vec3 way = *settings.place - listener.position;
    const float distance = glm::length(way);
    const float fadingWay = std::max(settings.reach - FullVolumeDistance, 0.01f);
    const float farness = std::clamp((distance - FullVolumeDistance) / fadingWay, 0.0f, 1.0f);
    const float loudness = (1 - farness) * (1 - farness);

    const glm::vec3 right = {listener.facing.z, 0, -listener.facing.x};
    const float lookingUp = std::max(glm::length(right), 0.01f);  // must not bring the ears together
    const float side = glm::dot(way, right) / lookingUp / std::max(distance, FullVolumeDistance);
    constexpr float Widest = 0.8f;  // the far ear always hears a little
    const float angle = (1 + std::clamp(side, -1.0f, 1.0f) * Widest) * 0.785398f;
    return glm::vec2(std::cos(angle), std::sin(angle)) * (loudness * 1.414214f);
}

glm::vec2 Voice::NextFrame()
{
    const size_t frame = static_cast<size_t>(position);
    const float share = static_cast<float>(position - static_cast<double>(frame));
    const glm::vec2 heard = FrameAt(frame) * (1 - share) + FrameAt(frame + 1) * share;

    position += std::max(settings.pitch, 0.0f);
    const double end = static_cast<double>(sound->Frames());
    if (position >= end)
    {
        if (settings.loops)
            position = std::fmod(position, end);
        else
            isOver = true;
    }
    return heard;
}

glm::vec2 Voice::FrameAt(size_t frame) const
{
    if (frame >= sound->Frames())
    {
        if (!settings.loops)
            return {0, 0};
        frame = 0;
    }
    const int16_t* samples = &sound->samples[frame * sound->channels];
    return glm::vec2(samples[0], samples[sound->channels - 1]) / 32768.0f;
}
