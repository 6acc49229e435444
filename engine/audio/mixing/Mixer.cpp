#include "engine/audio/mixing/Mixer.h"

#include "engine/audio/basics/Decibels.h"

#include <algorithm>

VoiceId Mixer::Play(const SoundRef& sound, const PlaySettings& settings)
{
    ForgetEndedSounds();
    if (!sound || sound->samples.empty())
        return 0;
    if (!commands.Push({.wish = Wish::Play, .voice = lastVoice + 1, .sound = sound.get(), .settings = settings}))
        return 0;
    playing[++lastVoice] = sound;
    return lastVoice;
}

void Mixer::Stop(VoiceId voice, float fadeSeconds)
{
    Send({.wish = Wish::Stop, .voice = voice, .seconds = fadeSeconds});
}

void Mixer::Pause(VoiceId voice) { Send({.wish = Wish::Pause, .voice = voice}); }

void Mixer::Resume(VoiceId voice) { Send({.wish = Wish::Resume, .voice = voice}); }

void Mixer::SetVolume(VoiceId voice, float volume, float seconds)
{
    Send({.wish = Wish::Volume, .voice = voice, .amount = volume, .seconds = seconds});
}

void Mixer::SetPitch(VoiceId voice, float pitch) { Send({.wish = Wish::Pitch, .voice = voice, .amount = pitch}); }

void Mixer::SetPlace(VoiceId voice, glm::vec3 place)
{
    Send({.wish = Wish::Place, .voice = voice, .settings = {.place = place}});
}

void Mixer::SetListener(const Listener& newListener)
{
    commands.Push({.wish = Wish::Listener, .listener = newListener});
}

void Mixer::SetDecibels(SoundGroup group, float decibels)
{
    commands.Push({.wish = Wish::Decibels, .amount = decibels, .settings = {.group = group}});
}

bool Mixer::IsPlaying(VoiceId voice)
{
    ForgetEndedSounds();
    return playing.contains(voice);
}

void Mixer::Send(const Command& command)
{
    if (IsPlaying(command.voice))
        commands.Push(command);
}

void Mixer::ForgetEndedSounds()
{
    VoiceId voice;
    while (ended.Pop(voice))
        playing.erase(voice);
}

void Mixer::Render(float* stereo, int frames)
{
    Command command;
    while (commands.Pop(command))
        Obey(command);

    std::fill(stereo, stereo + 2 * frames, 0.0f);
    constexpr int BlockFrames = 256;  // places and group volumes glide within a block
    for (int done = 0; done < frames; done += BlockFrames)
        MixBlock(stereo + 2 * done, std::min(BlockFrames, frames - done));
    TellEnds();
}

void Mixer::Obey(const Command& command)
{
    if (command.wish == Wish::Play)
        return Start(command);
    if (command.wish == Wish::Listener)
        listener = command.listener;
    if (command.wish == Wish::Decibels)
        groupVolumes[static_cast<size_t>(command.settings.group)] = FactorOfDecibels(command.amount);

    const auto voice =
        std::find_if(voices.begin(), voices.end(), [&](const Voice& voice) { return voice.id == command.voice; });
    if (command.voice == 0 || voice == voices.end())
        return;
    switch (command.wish)
    {
    case Wish::Stop: voice->Stop(command.seconds); break;
    case Wish::Pause: voice->Pause(); break;
    case Wish::Resume: voice->Resume(); break;
    case Wish::Volume: voice->volume.To(command.amount, command.seconds); break;
    case Wish::Pitch: voice->settings.pitch = command.amount; break;
    case Wish::Place: voice->settings.place = command.settings.place; break;
    default: break;
    }
}

void Mixer::Start(const Command& command)
{
    const auto isFree = [](const Voice& voice) { return voice.id == 0; };
    const auto free = std::find_if(voices.begin(), voices.end(), isFree);
    if (free != voices.end())
        *free = Voice(command.voice, *command.sound, command.settings);
    else
        ended.Push(command.voice);  // in such a din nobody misses one more
}

/// A voice that cannot be told now keeps its place and is told next time: its sound must not be freed before.
void Mixer::TellEnds()
{
    for (Voice& voice : voices)
        if (voice.id != 0 && voice.IsOver() && ended.Push(voice.id))
            voice = Voice();
}

/// Leaves quiet sounds alone and bends loud ones, so that a crowd of sounds never clips.
static float KeepBelowOne(float sample)
{
    constexpr float Knee = 0.7f;
    const float loudness = std::fabs(sample);
    if (loudness <= Knee)
        return sample;
    return std::copysign(Knee + (1 - Knee) * std::tanh((loudness - Knee) / (1 - Knee)), sample);
}

void Mixer::MixBlock(float* stereo, int frames)
{
    const float master = groupVolumes[static_cast<size_t>(SoundGroup::Master)];
    for (Voice& voice : voices)
    {
        if (voice.id == 0)
            continue;
        const bool isInOwnGroup = voice.settings.group != SoundGroup::Master;
        const float group = isInOwnGroup ? groupVolumes[static_cast<size_t>(voice.settings.group)] : 1;
        voice.MixInto(stereo, frames, listener, master * group);
    }
    std::transform(stereo, stereo + 2 * frames, stereo, KeepBelowOne);
}
