#pragma once
#include "engine/audio/SoundName.h"
#include "engine/audio/mixing/Voice.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tween.h"

/// Lets its object be heard: its clip, which can be paused and loop, and one-shots over it.
/// All end when the object is deactivated or destroyed.
class AudioSource : public Component
{
public:
    void Describe(Description& description) override;

    // All of this can change while it plays, but a new clip is heard from the next Play() on.
    SoundName clip;  // an effect or a tune
    float volume = 1;
    float pitch = 1;  // 2 = an octave higher and twice as fast
    bool loops = false;
    bool playsWhenActive = false;  // from the beginning, each time that the object becomes active
    bool pausesWithGame = false;   // else it goes on, as music and screens do

    float spatialShare = 0;           // 0 = heard everywhere, 1 = from where the object is
    float fullVolumeDistance = 1.5f;  // metres; nearer by it gets no louder
    float reach = 25;                 // metres until it is silent

    void Play();  // from the beginning, in place of what plays
    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const;  // not while it is paused
    float GetTime() const;   // how far it is in what plays, in seconds

    /// Ends by itself; neither Stop() nor Pause() is meant for it. It is as loud as the source is now.
    void PlayOneShot(const SoundName& name);
    void PlayOneShotScaled(const SoundName& name, float volumeScale);

    /// In real time, whatever the course says.
    void FadeVolume(float goal, const TweenCourse& course);

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    bool CanBeHeard() const;
    VoiceSettings GetSettings() const;

    VoiceId voice = 0;
    bool isPaused = false;
    std::vector<VoiceId> oneShots;
};
