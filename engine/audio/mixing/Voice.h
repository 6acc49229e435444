#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/mixing/Glide.h"

#include <glm/glm.hpp>
#include <optional>

enum class SoundGroup
{
    Master,
    Effects,
    Music
};

/// How a sound is to be played.
struct PlaySettings
{
    SoundGroup group = SoundGroup::Effects;
    float volume = 1;
    float pitch = 1;  // 2 = an octave higher and twice as fast
    bool loops = false;
    float fadeIn = 0;                // seconds
    std::optional<glm::vec3> place;  // without one it is heard everywhere
    float reach = 25;                // metres until a placed sound is silent
};

/// Who listens; x is right, y up, z forward.
struct Listener
{
    glm::vec3 position = {0, 0, 0};
    glm::vec3 facing = {0, 0, 1};
};

using VoiceId = uint32_t;  // 0 = none

/// One sound being played. Lives on the audio thread.
class Voice
{
public:
    Voice() = default;
    Voice(VoiceId id, const Sound& sound, const PlaySettings& settings);

    void Stop(float fadeSeconds);
    void Pause();
    void Resume();

    /// Adds the next frames to the stereo mix. `groupVolume` is that of the voice's group.
    void MixInto(float* mix, int frames, const Listener& listener, float groupVolume);

    bool IsOver() const { return isOver; }

    VoiceId id = 0;
    PlaySettings settings;
    Glide volume;

private:
    glm::vec2 EarVolumes(const Listener& listener) const;
    glm::vec2 NextFrame();
    glm::vec2 FrameAt(size_t frame) const;

    const Sound* sound = nullptr;
    double position = 0;  // in frames
    Glide presence;       // 0 while paused and at the end of a stop
    glm::vec2 ears = {-1, -1};
    bool isStopping = false, isOver = false;
};
