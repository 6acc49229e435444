/*
 * Looks up sounds and tunes by name in two lists and plays them. Effects start at once, while
 * PlayBGM() only notes a tune, which OnFrame() starts when its clip is ready. Two looping sources
 * take turns: StartNextBGM() swaps them, so that one can fade out before the other fades in. A
 * sound that interrupts the music leaves its length in pauseTimeLeft, and OnPhysicsStep() counts
 * that down and then resumes the music.
 */
#include "game/core/audio/AudioManager.h"

#include "engine/audio/Audio.h"
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>
#include <utility>

DESCRIBE(AudioManager)
{
    Singleton::Describe(description);
    FIELDS(listBGMData, listSFXData);
    OPERATION(PlaySFX);
    OPERATION(PlaySFXPauseBGM);
    OPERATION(PlayBGM);
    OPERATION(PauseBGM);
    OPERATION(ResumeBGM);
}

void AudioManager::OnSingletonReady()
{
    currentBGM = object->AddComponent<AudioSource>();
    previousBGM = object->AddComponent<AudioSource>();
    currentBGM->loops = previousBGM->loops = true;

    OfflineDataManager* const save = OfflineDataManager::Instance();
    SetSFXVol(save->sfxVol);
    SetBGMVol(save->bgmVol);
    save->OnSFXValueChanged.Add(this, &AudioManager::SetSFXVol);
    save->onBGMValueChanged.Add(this, &AudioManager::SetBGMVol);
}

static void SetVolume(SoundGroup group, float volume)
{
    constexpr float Quietest = -60;  // decibels
    // Linear in decibels: 1 gives 0, 0.5 gives -30 and 0 gives -60. Volumes outside 0 to 1 are
    // clamped.
    Audio::SetDecibels(group, Quietest * (1 - std::clamp(volume, 0.0f, 1.0f)));
}

void AudioManager::SetSFXVol(float volume) { SetVolume(SoundGroup::Effects, volume); }
void AudioManager::SetBGMVol(float volume) { SetVolume(SoundGroup::Music, volume); }
void AudioManager::SetMasterVol(float volume) { SetVolume(SoundGroup::Master, volume); }

static const AudioData* FindRecord(const std::vector<std::unique_ptr<AudioData>>& list, const std::string& name)
{
    const auto found = std::ranges::find_if(list, [&](const auto& data) { return data->AudioName == name; });
    return found != list.end() ? found->get() : nullptr;
}

bool AudioManager::HasAudio(const std::string& name) const
{
    return FindRecord(listSFXData, name) || FindRecord(listBGMData, name);
}

static const AudioData* DemandRecord(const std::vector<std::unique_ptr<AudioData>>& list, const std::string& name,
                                     const char* kind)
{
    const AudioData* const record = FindRecord(list, name);
    if (!record)
        LogWarning("Can't find {} AudioData with name {}", kind, name);
    return record;
}

const AudioData* AudioManager::GetSFXAudioData(const std::string& name) const
{
    return DemandRecord(listSFXData, name, "SFX");
}

const AudioData* AudioManager::GetBGMAudioData(const std::string& name) const
{
    return DemandRecord(listBGMData, name, "BGM");
}

void AudioManager::PlaySFX(const AudioID& name)
{
    // Looked up without a warning, unlike in PlaySFXAtPoint().
    if (const AudioData* const sound = FindRecord(listSFXData, name))
        Audio::Play(sound->GetClip(), sound->GetVolume());
}

void AudioManager::PlaySFXAtPoint(const std::string& name, glm::vec3 position)
{
    if (const AudioData* sound = GetSFXAudioData(name))
        Audio::PlayAt(sound->GetClip(), position, sound->GetVolume(), sound->GetPitch());
}

void AudioManager::PlaySFXPauseBGM(const AudioID& name)
{
    const AudioData* const sound = FindRecord(listSFXData, name);
    if (!sound)
        return;
    // Drawn once and kept, since a random clip may differ at the next call and the length measured
    // must be that of the clip played.
    const SoundName clip = sound->GetClip();
    // Only a sound that outlasts the present pause extends it. With 2 seconds left, a clip of 1.5
    // changes nothing, while one of 3 sets the rest to 3.
    if (const float length = Audio::GetLength(clip); length > pauseTimeLeft)
    {
        pauseTimeLeft = length;
        PauseBGM();
    }
    Audio::Play(clip, sound->GetVolume());
}

void AudioManager::OnPhysicsStep()
{
    // With no time left to count, a pause that came from PauseBGM() alone is not ended here.
    if (pauseTimeLeft <= 0)
        return;
    pauseTimeLeft -= Time::PhysicsStep;
    if (pauseTimeLeft <= 0)
        ResumeBGM();
}

void AudioManager::PlayBGM(const AudioID& name)
{
    const AudioData* const music = FindRecord(listBGMData, name);
    if (!music)
        return;
    // A second request before the start replaces the first, which is then never heard.
    nextBGM = music->GetClip();
    nextBGMVolume = music->GetVolume();
}

/// What plays goes on until the next tune has been made, so that there is no silence between them.
void AudioManager::OnFrame()
{
    if (nextBGM.empty())
        return;
    Audio::Prepare(nextBGM);
    if (Audio::IsReady(nextBGM))
        StartNextBGM();
}

void AudioManager::PauseBGM()
{
    StartNextBGM();  // silence is wanted now
    currentBGM->Pause();
}

void AudioManager::ResumeBGM() { currentBGM->Resume(); }

/// One goes, then the other comes.
static void FadeOver(AudioSource& before, AudioSource& next)
{
    constexpr float Seconds = 1;
    const bool isHeard = before.IsPlaying() && before.volume > 0;  // if not, to wait for its end would mean silence
    // The volume that the caller has set becomes the goal of the fade, and the source itself
    // begins at 0.
    const float volume = std::exchange(next.volume, 0);
    before.FadeVolume(0, {.seconds = Seconds, .onDone = [&before] { before.Stop(); }});
    // After a tune that is heard, the next one stays silent for 1 second and reaches its volume
    // after 2.
    next.FadeVolume(volume, {.seconds = Seconds, .delay = isHeard ? Seconds : 0});
}

void AudioManager::StartNextBGM()
{
    // Taken out before the check, so that a request for the current tune is used up and OnFrame()
    // stops waiting for it.
    const SoundName clip = std::exchange(nextBGM, "");
    if (clip.empty() || clip == currentBGM->clip)
        return;

    // This has to precede the swap: a leftover fade would keep changing volumes, and its end would
    // stop the source that is about to be reused.
    Tweens::CancelAll(*object);  // the last change may not be over
    std::swap(currentBGM, previousBGM);
    currentBGM->clip = clip;
    currentBGM->volume = nextBGMVolume;
    currentBGM->Play();
    if (!previousBGM->clip.empty())
        FadeOver(*previousBGM, *currentBGM);
}
