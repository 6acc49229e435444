/*
 * Reads all tunes at the start but has their sound made only on request. Prepare begins the work
 * on another thread and notes the tune as the newest; then the oldest finished sounds give way to
 * new, unmade ones.
 */
#include "engine/audio/music/TuneShelf.h"

#include "engine/audio/music/Orchestra.h"
#include "engine/audio/music/TuneReader.h"
#include "engine/base/Log.h"

#include <filesystem>

TuneShelf::TuneShelf(const std::string& dataFolder, const std::string& soundFont)
    : soundFont(soundFont), instruments(ReadInstruments(DataNode::FromFile(dataFolder + "/instruments.json")))
{
    for (const auto& file : std::filesystem::directory_iterator(dataFolder + "/tunes"))
    {
        Tune tune = ReadTune(DataNode::FromFile(file.path().string()), instruments);
        const std::string name = tune.name;
        Entry& entry = tunes[name];
        if (entry.sound)
            ReportDataFault(file.path().string() + ": " + name + " exists twice");
        // The tune must be in its place first, because the sound keeps a reference to it. Entries
        // of a map do not move when others are added.
        entry.tune = std::move(tune);
        entry.sound = NewSound(entry.tune);
    }
}

SoundRef TuneShelf::NewSound(const Tune& tune) const
{
    const auto make = [this, &tune]
    {
        Samples samples = PlayTune(tune, soundFont);
        if (samples.empty())
            std::call_once(fontMissed, [this] { LogWarning("There is no music: {} cannot be read", soundFont); });
        return samples;
    };
    return std::make_shared<Sound>(SoundGroup::Music, /*channels*/ 2, make, tune.Frames());
}

SoundRef TuneShelf::Find(const std::string& name) const
{
    const auto entry = tunes.find(name);
    return entry == tunes.end() ? nullptr : entry->second.sound;
}

void TuneShelf::Prepare(const std::string& name)
{
    const auto entry = tunes.find(name);
    if (entry == tunes.end())
        return;
    // A valid future means that the work has already begun, so a second call only renews the
    // tune's rank.
    if (!entry->second.making.valid())
        entry->second.making = std::async(std::launch::async, &Sound::Make, entry->second.sound);
    std::erase(prepared, name);
    prepared.push_back(name);
    ForgetOldTunes();
}

/// A minute of music takes 10 MB. One that is still being made stays: to forget it would mean to wait for it.
void TuneShelf::ForgetOldTunes()
{
    constexpr size_t KeptTunes = 3;
    // Stops at an unfinished oldest tune, so the list can grow beyond three for a while.
    while (prepared.size() > KeptTunes && tunes.at(prepared.front()).sound->IsMade())
    {
        Entry& oldest = tunes.at(prepared.front());
        oldest.sound = NewSound(oldest.tune);  // who still plays the old one keeps it
        // Without a future, Prepare can begin the work anew.
        oldest.making = {};
        prepared.erase(prepared.begin());
    }
}
