/*
 * Turns sound names into voices of one mixer, with the sound library and the output each created
 * when first needed. Play and PlayAt drop repeats and then go through Start, which finds the
 * sound, has it made if need be and hands it to the mixer. GoOn takes the mixer through a frame:
 * it publishes the state, and without a sound card it also renders the frame itself. EndRun stops
 * the voices and resets volumes, listener and the memory of recent sounds.
 */
#include "engine/audio/Audio.h"

#include "engine/audio/basics/Decibels.h"
#include "engine/audio/effects/EffectShelf.h"
#include "engine/audio/mixing/Mixer.h"
#include "engine/audio/mixing/SoundDevice.h"
#include "engine/audio/music/TuneShelf.h"
#include "engine/base/Log.h"
#include "engine/time/Time.h"

#include <glm/geometric.hpp>
#include <set>
#include <utility>

namespace
{
constexpr const char* DataFolder = "data/sound";
constexpr const char* SoundFont = "/usr/share/sounds/sf2/TimGM6mb.sf2";

struct Library
{
    SoundRef Find(const std::string& name) const
    {
        const SoundRef effect = effects.Find(name);
        return effect ? effect : tunes.Find(name);
    }

    EffectShelf effects{DataFolder};
    TuneShelf tunes{DataFolder, SoundFont};
    // Last, so that it is destroyed first: the future of std::async waits for its thread, which
    // still uses effects.
    std::future<void> makingEffects;
};

/// Read when a sound is first asked for.
Library& GetLibrary()
{
    static Library library;
    return library;
}

struct Output
{
    Mixer mixer;
    // Behind the mixer, so that it is destroyed before the mixer it was opened on.
    std::unique_ptr<SoundDevice> card;  // null without one
    std::array<float, 3> decibels = {};
    std::set<std::string> unknownNames;  // those that have been logged

    long frame = -1;
    std::set<std::string> playedInFrame;  // everywhere

    // What was last heard from a place.
    std::string placedName;
    glm::vec3 place{0};
    double placedTime = -1;
};

Output& GetOutput()
{
    static Output output;
    return output;
}

bool IsSomebodyListening() { return GetOutput().card || Audio::tape; }
}  // namespace

void Audio::Play(const std::string& name, float volume)
{
    Output& output = GetOutput();
    // A new frame empties the set. Within a frame the first call for a name sets the volume and
    // later ones are dropped.
    if (std::exchange(output.frame, Time::Frame()) != Time::Frame())
        output.playedInFrame.clear();
    if (output.playedInFrame.insert(name).second)
        Start(name, {.volume = volume});
}

/// Whatever falls onto the seam of two floors hits both.
static bool IsEcho(const std::string& name, glm::vec3 place)
{
    constexpr double moment = 0.05;
    constexpr float near = 1;
    Output& output = GetOutput();
    // An echo is remembered as well, so of a chain of close hits, each less than 0.05 s after the
    // one before, only the first is heard.
    const double before = std::exchange(output.placedTime, Time::RealNow());
    const glm::vec3 placeBefore = std::exchange(output.place, place);
    return std::exchange(output.placedName, name) == name && output.placedTime - before < moment
           && glm::distance(place, placeBefore) < near;
}

void Audio::PlayAt(const std::string& name, glm::vec3 place, float volume, float pitch)
{
    if (IsEcho(name, place))
        return;
    Start(name, {.volume = volume, .pitch = pitch, .pausesWithGame = true, .spatialShare = 1, .place = place});
}

bool Audio::HasSound(const std::string& name) { return GetLibrary().Find(name) != nullptr; }

float Audio::GetLength(const std::string& name)
{
    const SoundRef sound = GetLibrary().Find(name);
    return sound ? sound->Seconds() : 0;
}

void Audio::Prepare(const std::string& name)
{
    if (!IsSomebodyListening())
        return;
    GetLibrary().tunes.Prepare(name);
    if (const SoundRef tune = GetLibrary().tunes.Find(name); tune && !GetOutput().card)
        tune->Make();
}

bool Audio::IsReady(const std::string& name)
{
    // Unknown names count as ready, as does everything while nobody listens, or whoever waits for
    // them could wait forever.
    const SoundRef sound = GetLibrary().Find(name);
    return !sound || sound->IsMade() || !IsSomebodyListening();
}

void Audio::SetDecibels(SoundGroup group, float decibels)
{
    GetOutput().decibels[static_cast<size_t>(group)] = decibels;
    GetMixer().SetVolume(group, FactorOfDecibels(decibels));
}

float Audio::GetDecibels(SoundGroup group) { return GetOutput().decibels[static_cast<size_t>(group)]; }

void Audio::SetListener(glm::vec3 position, glm::quat rotation) { GetMixer().SetListener({position, rotation}); }

void Audio::OpenSoundCard()
{
    Output& output = GetOutput();
    output.card = nullptr;  // the one before is closed first
    output.card = SoundDevice::Open(output.mixer);
    if (!output.card)
        return LogNote("There is no sound card, so the game is silent");
    const auto makeAll = [&effects = GetLibrary().effects]
    {
        for (const auto& [name, effect] : effects.GetAll())
            effect->Make();
    };
    // The future has to be kept: if it were dropped, its destructor would wait here until all
    // effects are made.
    GetLibrary().makingEffects = std::async(std::launch::async, makeAll);
}

void Audio::GoOn()
{
    Mixer& mixer = GetMixer();
    mixer.SetGamePaused(Time::scale == 0);
    mixer.Publish();
    if (GetOutput().card)
        return;
    // At 48000 frames a second, 0.02 s would be 960 frames and 1920 floats on the tape.
    const int frames = static_cast<int>(std::lround(Time::RealDelta() * SampleRate));
    if (tape)
        tape->resize(tape->size() + 2 * frames);
    // The pointer is taken after the resize, which may move the data. Without a tape the mixer
    // gets null but is still taken on by the frame.
    mixer.Render(tape ? tape->data() + tape->size() - 2 * frames : nullptr, frames);
}

void Audio::EndRun()
{
    // Unset first, so that GoOn below does not write to it.
    tape = nullptr;
    GetMixer().StopAll();
    for (const SoundGroup group : {SoundGroup::Master, SoundGroup::Effects, SoundGroup::Music})
        SetDecibels(group, 0);
    SetListener({}, glm::quat(1, 0, 0, 0));
    GetOutput().unknownNames.clear();
    GetOutput().placedTime = -1;
    GetOutput().playedInFrame.clear();
    GoOn();
}

VoiceId Audio::Start(const std::string& name, const VoiceSettings& settings)
{
    const SoundRef sound = GetLibrary().Find(name);
    if (!sound)
    {
        if (!name.empty() && GetOutput().unknownNames.insert(name).second)
            LogWarning("There is no sound \"{}\"", name);
        return 0;
    }
    // Without a card OpenSoundCard starts no thread that makes the effects, so they are made at
    // first use.
    if (!GetOutput().card && sound->Frames() == 0)
        sound->Make();
    Prepare(name);
    return GetMixer().Play(sound, settings);
}

Mixer& Audio::GetMixer() { return GetOutput().mixer; }
