#pragma once
#include "engine/audio/mixing/Mailbox.h"
#include "engine/audio/mixing/Voice.h"

#include <array>
#include <random>

/// Plays many sounds at once. The game's thread says what should be heard, the sound card's thread makes it so.
/// Neither waits for the other.
class Mixer
{
public:
    static constexpr size_t MostVoices = 256;

    Mixer();

    // The game's thread calls all but Render(). What it changes is heard from the next Publish() on.

    /// 0 if there is no room; every other call takes that 0 and does nothing.
    VoiceId Play(const SoundRef& sound, const VoiceSettings& settings = {});
    void Stop(VoiceId voice);
    void StopAll();

    /// To be changed as you like; null once the voice has been heard to its end or stopped.
    VoiceSettings* Find(VoiceId voice);
    float GetSeconds(VoiceId voice) const;  // how far it is in its sound

    void SetListener(const Listener& listener) { mix.listener = listener; }
    void SetVolume(SoundGroup group, float volume) { mix.groupVolumes[static_cast<size_t>(group)] = volume; }
    void SetGamePaused(bool isPaused) { mix.isGamePaused = isPaused; }
    void Publish();

    /// Writes the next stereo frames. If that is null nobody listens, and the sounds only go on.
    void Render(float* stereo, int frames);

private:
    struct Part
    {
        VoiceId voice;
        bool isStopped = false;
        float pitch = 1;  // as chance has it
        const Sound* sound = nullptr;
        VoiceSettings settings;
    };
    struct Mix
    {
        Listener listener;
        std::array<float, 3> groupVolumes = {1, 1, 1};
        bool isGamePaused = false;
        std::array<Part, MostVoices> parts;  // voice n is always at n % MostVoices
    };
    bool IsThere(VoiceId voice) const;
    static bool IsPaused(const Part& part, const Mix& mix);
    float ChooseTune(const Mix& mix);
    float GetMusicShare(const Part& part) const;
    void PlayAll(const Mix& mix, float* stereo, int frames);
    bool PlayPart(const Part& part, const Mix& mix, Voice& voice, float* stereo, int frames);

    Mix mix;
    std::minstd_rand chance;                  // of its own: what one hears must not change the game
    std::array<SoundRef, MostVoices> sounds;  // keeps them alive while they are heard
    Mailbox<Mix> published;

    // What the sound card's thread knows, and tells of it.
    std::array<Voice, MostVoices> voices;
    VoiceId nearTune = 0;                                // of all that come from somewhere, the one that is heard
    std::array<float, MostVoices> nearMusic = {};        // the volumes of those, which change slowly
    float backgroundMusic = 1;                           // and that of the music that is everywhere
    std::array<std::atomic<VoiceId>, MostVoices> ended;  // the last one there that is over
    std::array<std::atomic<float>, MostVoices> seconds;
};
