#pragma once
#include "engine/audio/basics/Sound.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

using VoiceId = uint32_t;  // 0 = none

/// How a sound is to be played.
struct VoiceSettings
{
    float volume = 1;
    float pitch = 1;  // 2 = an octave higher and twice as fast
    bool loops = false;
    bool isPaused = false;
    bool pausesWithGame = false;

    float spatialShare = 0;  // 0 = heard everywhere, 1 = from its place
    glm::vec3 place{0};
    float fullVolumeDistance = 1.5f;  // metres; nearer by it gets no louder
    float reach = 25;                 // metres until it is silent
};

struct Listener
{
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
};

/// What reaches the left and the right ear.
glm::vec2 EarVolumes(const VoiceSettings& settings, const Listener& listener);

/// Reads through a sound while it is being played. Lives on the sound card's thread.
class Voice
{
public:
    explicit Voice(VoiceId id = 0) : id(id) {}

    /// Adds the next frames to the stereo mix, or only goes on if that is null. False once the sound is over.
    bool Play(const Sound& sound, float pitch, bool loops, glm::vec2 earVolumes, float* stereo, int frames);

    bool IsSilent() const { return ears.x <= 0 && ears.y <= 0; }
    float Seconds() const { return static_cast<float>(position / SampleRate); }

    VoiceId id;

private:
    bool StaysInside(size_t end, bool loops);

    double position = 0;     // in frames
    glm::vec2 ears{-1, -1};  // volumes; below 0 before the first frame
};
