/*
 * Keeps the game's tunes and has them rendered in the background. Play() notes what is wanted and
 * Prepare() starts a thread for it; Update() changes over once the result is there, so it has to
 * be called again and again. Until then heard and wanted differ.
 */
#include "engine/audio/music/MusicPlayer.h"

#include "engine/audio/music/Orchestra.h"
#include "engine/audio/music/TuneReader.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

void MusicPlayer::Fill(const std::string& dataFolder)
{
    instruments = ReadInstruments(DataNode::FromFile(dataFolder + "/instruments.json"));
    for (const auto& file : std::filesystem::directory_iterator(dataFolder + "/tunes"))
    {
        Tune tune = ReadTune(DataNode::FromFile(file.path().string()), instruments);
        tunes[tune.name] = std::move(tune);
    }
    if (!std::filesystem::exists(soundFont))
        ReportDataFault(soundFont + ": there is no such sound font, so there is no music");
}

void MusicPlayer::Prepare(const std::string& name)
{
    const auto tune = tunes.find(name);
    // The check keeps a tune from being made twice. std::async copies its arguments, so the thread
    // works on its own tune.
    if (tune != tunes.end() && !played.contains(name))
        played[name] = std::async(std::launch::async, PlayTune, tune->second, soundFont).share();
}

void MusicPlayer::Play(const std::string& name, float fadeSeconds)
{
    if (name == wanted || !(name.empty() || Has(name)))
        return;
    wanted = name;
    fade = fadeSeconds;
    if (!name.empty())
    {
        Prepare(name);
        // Moves the name to the end, so that each stands there once and the one wanted longest ago
        // is first.
        std::erase(lastWanted, name);
        lastWanted.push_back(name);
        ForgetOldTunes();
    }
    Update();
}

void MusicPlayer::Update()
{
    if (heard == wanted || !(wanted.empty() || IsReady(wanted)))
        return;
    mixer.Stop(voice, fade);
    const SoundRef tune = wanted.empty() ? nullptr : played.at(wanted).get();
    voice = mixer.Play(tune, {.group = SoundGroup::Music, .loops = true, .fadeIn = fade});
    heard = wanted;
}

bool MusicPlayer::IsReady(const std::string& name) const
{
    const auto tune = played.find(name);
    // Asks without waiting. This works because std::launch::async starts at once; a deferred task
    // would never become ready this way.
    return tune != played.end() && tune->second.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

/// A minute of music takes 10 MB. One that is still being made stays: to forget it would mean to wait for it.
void MusicPlayer::ForgetOldTunes()
{
    constexpr size_t KeptTunes = 3;
    // The newest name is last, so with more than three the first is another one. At most one tune
    // goes for each call.
    if (lastWanted.size() <= KeptTunes || !IsReady(lastWanted.front()))
        return;
    played.erase(lastWanted.front());
    lastWanted.erase(lastWanted.begin());
}
