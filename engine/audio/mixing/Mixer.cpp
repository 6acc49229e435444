/*
 * Mixes up to MostVoices sounds into one stereo stream. Play(), Stop() and the setters change the
 * game thread's own mix, Publish() sends it, and Render() takes what was sent and lets PlayAll()
 * and PlayPart() add up the voices. The atomics ended and seconds bring news back: a place is free
 * once ended holds the number of its voice. Stopping is thus a request, and the place stays taken
 * until a later Render() has faded the voice out.
 */
#include "engine/audio/mixing/Mixer.h"

#include "engine/audio/basics/Loudness.h"

#include <algorithm>

Mixer::Mixer()
{
    for (size_t i = 0; i < MostVoices; ++i)
        ended[i] = mix.parts[i].voice = static_cast<VoiceId>(i);  // as if each place had had a voice
    published.Send(mix);
}

VoiceId Mixer::Play(const SoundRef& sound, const VoiceSettings& settings)
{
    // A voice's place is its number modulo MostVoices, so the next voice there is numbered 256
    // higher: place 3 gives 259, then 515. The old number no longer matches the part, and Find()
    // turns it away.
    for (size_t i = 0; i < MostVoices; ++i)
        if (Part& part = mix.parts[i]; part.voice == ended[i])
        {
            const float pitch = 1 + std::uniform_real_distribution<float>(-sound->vary, sound->vary)(chance);
            // Replaces the whole part, which also clears the isStopped that StopAll() sets on free
            // places.
            part = {part.voice + static_cast<VoiceId>(MostVoices), false, pitch, sound.get(), settings};
            sounds[i] = sound;
            seconds[i] = 0;
            return part.voice;
        }
    return 0;  // in such a din nobody misses one more
}

void Mixer::Stop(VoiceId voice)
{
    if (Find(voice))
        mix.parts[voice % MostVoices].isStopped = true;
}

void Mixer::StopAll()
{
    for (Part& part : mix.parts)
        part.isStopped = true;
}

VoiceSettings* Mixer::Find(VoiceId voice) { return IsThere(voice) ? &mix.parts[voice % MostVoices].settings : nullptr; }

bool Mixer::IsThere(VoiceId voice) const
{
    const Part& part = mix.parts[voice % MostVoices];
    return part.voice == voice && !part.isStopped && ended[voice % MostVoices] != voice;
}

float Mixer::GetSeconds(VoiceId voice) const { return IsThere(voice) ? seconds[voice % MostVoices].load() : 0; }

void Mixer::Publish()
{
    // PlayAll() skips a part whose voice is in ended and no longer follows its raw sound pointer,
    // so the reference can be dropped here, on the game's thread.
    for (size_t i = 0; i < MostVoices; ++i)
        if (mix.parts[i].voice == ended[i])
            sounds[i] = nullptr;
    published.Send(mix);
}

void Mixer::Render(float* stereo, int frames)
{
    const Mix& mix = published.Receive();
    if (!stereo)
        return PlayAll(mix, nullptr, frames);

    // The voices add to what is there, so the buffer has to start at zero. 600 frames are then
    // mixed as 256, 256 and 88.
    std::fill(stereo, stereo + 2 * frames, 0.0f);
    constexpr int BlockFrames = 256;  // volumes glide within a block
    for (int done = 0; done < frames; done += BlockFrames)
        PlayAll(mix, stereo + 2 * done, std::min(BlockFrames, frames - done));
    std::transform(stereo, stereo + 2 * frames, stereo, KeepBelowOne);
}

bool Mixer::IsPaused(const Part& part, const Mix& mix)
{
    return part.settings.isPaused || (part.settings.pausesWithGame && mix.isGamePaused);
}

/// Two tunes at once are none: of those that come from somewhere, one hears the loudest. Tells how loud that is.
float Mixer::ChooseTune(const Mix& mix)
{
    constexpr float Patience = 1.3f;  // until one that is a little louder takes its place
    VoiceId chosen = 0;
    float loudest = 0, most = 0;
    for (size_t i = 0; i < MostVoices; ++i)
    {
        const Part& part = mix.parts[i];
        const bool isPlaying = part.voice != ended[i] && !part.isStopped && !IsPaused(part, mix);
        if (!isPlaying || part.sound->group != SoundGroup::Music || part.settings.spatialShare <= 0)
            continue;
        const glm::vec2 ears = EarVolumes(part.settings, mix.listener);
        const float loudness = std::max(ears.x, ears.y);
        // If the tune heard now has loudness 0.5 it weighs 0.65: another of 0.6 does not replace
        // it, one of 0.7 does. The loudness returned is without this bonus.
        const float weight = part.voice == nearTune ? loudness * Patience : loudness;
        if (weight <= most)
            continue;
        most = weight;
        loudest = loudness;
        chosen = part.voice;
    }
    nearTune = chosen;
    return loudest;
}

/// Nothing is left of the music that is everywhere beside a piano that plays.
void Mixer::PlayAll(const Mix& mix, float* stereo, int frames)
{
    constexpr float SecondsToFade = 0.7f, Drowning = 1.5f;
    const float change = static_cast<float>(frames) / (SecondsToFade * SampleRate);
    const auto fade = [change](float& volume, float goal) { volume += std::clamp(goal - volume, -change, change); };
    // ChooseTune() must run before the loop, which needs the new nearTune. A loudness of 0.75
    // halves the background music, 1.5 or more silences it.
    fade(backgroundMusic, std::max(1 - ChooseTune(mix) / Drowning, 0.0f));
    for (size_t i = 0; i < MostVoices; ++i)
    {
        const Part& part = mix.parts[i];
        if (part.voice == ended[i])
            continue;
        const float nearShare = part.voice == nearTune ? 1 : 0;
        if (voices[i].id != part.voice)
        {
            // A new voice starts at its goal. Otherwise it would fade from the share that the last
            // voice in this place had.
            voices[i] = Voice(part.voice);
            nearMusic[i] = nearShare;
        }
        fade(nearMusic[i], nearShare);
        const bool goesOn = PlayPart(part, mix, voices[i], stereo, frames);
        seconds[i] = voices[i].Seconds();
        // Comes after the last use of the part: from here on the game's thread may let go of the
        // sound and give the place away.
        if (!goesOn)
            ended[i] = part.voice;
    }
}

float Mixer::GetMusicShare(const Part& part) const
{
    if (part.sound->group != SoundGroup::Music)
        return 1;
    return part.settings.spatialShare > 0 ? nearMusic[part.voice % MostVoices] : backgroundMusic;
}

bool Mixer::PlayPart(const Part& part, const Mix& mix, Voice& voice, float* stereo, int frames)
{
    const VoiceSettings& settings = part.settings;
    const bool isFadingOut = part.isStopped || IsPaused(part, mix);
    // Once silent, a paused voice keeps its position and its place, while a stopped one is
    // reported as over. With nobody listening there is no fade to wait for.
    if (isFadingOut && (!stereo || voice.IsSilent()))
        return !part.isStopped;
    if (stereo && !part.sound->IsMade())
        return !part.isStopped;

    const auto volumeOf = [&](SoundGroup group) { return mix.groupVolumes[static_cast<size_t>(group)]; };
    // A goal of 0 lets Voice::Play() glide down over several blocks before the check above ends or
    // holds the voice.
    const float volume =
        isFadingOut ? 0 : volumeOf(SoundGroup::Master) * volumeOf(part.sound->group) * GetMusicShare(part);
    return voice.Play(*part.sound, std::max(part.pitch * settings.pitch, 0.0f), settings.loops,
                      EarVolumes(settings, mix.listener) * volume, stereo, frames);
}
