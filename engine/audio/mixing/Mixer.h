#pragma once
#include "engine/audio/mixing/Ring.h"
#include "engine/audio/mixing/Voice.h"

#include <array>
#include <unordered_map>
#include <vector>

/// Plays many sounds at once. One thread, the game's, calls everything but Render(); another one, the sound card's,
/// calls Render(). They talk through rings, so neither waits for the other.
class Mixer
{
public:
    /// 0 if there is no sound or no room for it; every other call takes that 0 and does nothing.
    VoiceId Play(const SoundRef& sound, const PlaySettings& settings = {});
    void Stop(VoiceId voice, float fadeSeconds = 0);
    void Pause(VoiceId voice);
    void Resume(VoiceId voice);

    void SetVolume(VoiceId voice, float volume, float seconds = 0);
    void SetPitch(VoiceId voice, float pitch);
    void SetPlace(VoiceId voice, glm::vec3 place);

    /// Until it has been heard to its end or stopped. A paused voice still plays.
    bool IsPlaying(VoiceId voice);

    void SetListener(const Listener& listener);
    void SetDecibels(SoundGroup group, float decibels);

    /// Writes the next stereo frames. Never takes memory, never waits.
    void Render(float* stereo, int frames);

private:
    static constexpr size_t MostVoices = 64;

    enum class Wish
    {
        Play,
        Stop,
        Pause,
        Resume,
        Volume,
        Pitch,
        Place,
        Listener,
        Decibels
    };
    struct Command
    {
        Wish wish;
        VoiceId voice = 0;
        float amount = 0, seconds = 0;
        const Sound* sound = nullptr;
        PlaySettings settings;
        Listener listener;
    };

    void Send(const Command& command);
    void ForgetEndedSounds();

    void Obey(const Command& command);
    void Start(const Command& command);
    void TellEnds();
    void MixBlock(float* stereo, int frames);

    // the game's thread
    std::unordered_map<VoiceId, SoundRef> playing;  // keeps the sounds alive while they are heard
    VoiceId lastVoice = 0;

    Ring<Command, 1024> commands;
    Ring<VoiceId, 2048> ended;  // has room for every voice that can have been asked for

    // the sound card's thread
    std::array<Voice, MostVoices> voices;
    std::array<float, 3> groupVolumes = {1, 1, 1};
    Listener listener;
};
