#pragma once
#include "engine/audio/AudioSource.h"
#include "engine/scene/Managers.h"
#include "game/core/audio/AudioData.h"
#include "game/core/audio/AudioID.h"

/// Plays all sounds and the music of the game by their names, as loud as the player wants them.
/// A name that has no record is silent.
class AudioManager : public Singleton<AudioManager>
{
public:
    void Describe(Description& description) override;

    void PlaySFX(const AudioID& name);
    void PlaySFXAtPoint(const std::string& name, glm::vec3 position);
    void PlaySFXPauseBGM(const AudioID& name);  // the music goes on after it

    void PlayBGM(const AudioID& name);  // what plays fades out first, unless it is the same
    void PauseBGM();
    void ResumeBGM();
    bool IsBGMPaused() const { return !currentBGM->clip.empty() && !currentBGM->IsPlaying(); }

    bool HasAudio(const std::string& name) const;

    // For those who play sounds on sources of their own. That there is no such record is logged.
    const AudioData* GetSFXAudioData(const std::string& name) const;
    const AudioData* GetBGMAudioData(const std::string& name) const;

    // From 0 to 1.
    void SetSFXVol(float volume);
    void SetBGMVol(float volume);
    void SetMasterVol(float volume);  // of all there is, whatever the player has chosen

protected:
    void OnSingletonReady() override;
    void OnPhysicsStep() override;
    void OnFrame() override;

private:
    void StartNextBGM();

    std::vector<std::unique_ptr<AudioData>> listBGMData, listSFXData;

    Ref<AudioSource> currentBGM;
    Ref<AudioSource> previousBGM;  // fades out, or is free
    SoundName nextBGM;             // asked for, but not started
    float nextBGMVolume = 1;
    float pauseTimeLeft = 0;  // until the sound is over for which the music pauses
};
