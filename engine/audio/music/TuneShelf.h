#pragma once
#include "engine/audio/basics/Sound.h"
#include "engine/audio/music/Tune.h"

#include <future>
#include <map>
#include <string>
#include <vector>

/// All tunes of the game by their names. The orchestra takes up to a second for one, on a thread of its own, and only
/// those that were wanted last are kept.
class TuneShelf
{
public:
    /// Reads `instruments.json` and every file in `tunes/`.
    TuneShelf(const std::string& dataFolder, const std::string& soundFont);

    SoundRef Find(const std::string& name) const;  // null if there is none of that name
    void Prepare(const std::string& name);         // begins to make it; an unknown one changes nothing

private:
    struct Entry
    {
        Tune tune;
        SoundRef sound;
        std::future<void> making;
    };

    SoundRef NewSound(const Tune& tune) const;
    void ForgetOldTunes();

    const std::string soundFont;
    mutable std::once_flag fontMissed;
    const InstrumentBook instruments;
    std::map<std::string, Entry> tunes;
    std::vector<std::string> prepared;  // the newest last
};
