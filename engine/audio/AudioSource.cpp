/*
 * Ties voices of the mixer to a scene object. Play keeps the id of one voice and PlayOneShot adds
 * ids to a list; OnLateFrame then brings the voices up to date and forgets one-shots that are
 * over. Pause, Resume and changed fields only set members here, so a playing voice gets them at
 * the next late frame.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/mixing/Mixer.h"
#include "engine/scene/Describe.h"

DESCRIBE(AudioSource)
{
    FIELDS(clip, volume, pitch, loops, playsWhenActive, pausesWithGame, spatialShare, fullVolumeDistance, reach);
    OPERATION(Play);
    OPERATION(Stop);
    OPERATION(Pause);
    OPERATION(Resume);
    OPERATION(PlayOneShot);
}

void AudioSource::Play()
{
    Stop();
    if (CanBeHeard())
        voice = Audio::Start(clip, GetSettings());
}

void AudioSource::Stop()
{
    Audio::GetMixer().Stop(voice);
    voice = 0;
    isPaused = false;
}

void AudioSource::Pause() { isPaused = true; }
void AudioSource::Resume() { isPaused = false; }

bool AudioSource::IsPlaying() const { return !isPaused && Audio::GetMixer().Find(voice); }
float AudioSource::GetTime() const { return Audio::GetMixer().GetSeconds(voice); }

void AudioSource::PlayOneShot(const SoundName& name) { PlayOneShotScaled(name, 1); }

void AudioSource::PlayOneShotScaled(const SoundName& name, float volumeScale)
{
    if (!CanBeHeard())
        return;
    VoiceSettings settings = GetSettings();
    settings.volume *= volumeScale;
    // A one-shot has to end by itself, and OnLateFrame passes on only its place, so a paused one
    // would not be resumed there.
    settings.loops = settings.isPaused = false;
    oneShots.push_back(Audio::Start(name, settings));
}

void AudioSource::FadeVolume(float goal, const TweenCourse& course)
{
    TweenCourse inRealTime = course;
    inRealTime.isRealTime = true;
    TweenValue<float>(
        this, inRealTime, [this] { return volume; }, goal, [this](float newVolume) { volume = newVolume; });
}

void AudioSource::OnEnabled()
{
    if (playsWhenActive)
        Play();
}

void AudioSource::OnLateFrame()
{
    Mixer& mixer = Audio::GetMixer();
    if (VoiceSettings* settings = mixer.Find(voice))
        *settings = GetSettings();
    const auto isOver = [&](VoiceId oneShot)
    {
        // Volume and pitch stay as they were when the one-shot began; only the place follows the
        // object.
        VoiceSettings* const settings = mixer.Find(oneShot);
        if (settings)
            settings->place = object->GetPosition();
        return !settings;
    };
    std::erase_if(oneShots, isOver);
}

void AudioSource::OnDisabled()
{
    Stop();
    for (const VoiceId oneShot : oneShots)
        Audio::GetMixer().Stop(oneShot);
}

/// Also while the object is just being created.
bool AudioSource::CanBeHeard() const { return IsEnabled() && object->IsActive(); }

VoiceSettings AudioSource::GetSettings() const
{
    // Filled by position, so the order must be that of the members of VoiceSettings.
    return {volume, pitch, loops, isPaused, pausesWithGame, spatialShare, object->GetPosition(), fullVolumeDistance,
            reach};
}
