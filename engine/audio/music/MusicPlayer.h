#pragma once
#include "engine/data/DataNode.h"
#include "engine/audio/mixing/Mixer.h"
#include "engine/audio/music/Tune.h"

#include <future>
#include <map>
#include <string>

/// The music of the game: one tune at a time, each fading into the next. A tune is played by the orchestra when it is
/// first wanted, on a thread of its own; the game goes on meanwhile.
class MusicPlayer
{
public:
    /// `mixer` must outlive the player.
    MusicPlayer(Mixer& mixer, std::string soundFont) : mixer(mixer), soundFont(std::move(soundFont)) {}

    /// Reads `instruments.json` and every file in `tunes/`.
    void Fill(const std::string& dataFolder);

    /// Starts making a tune that will soon be wanted.
    void Prepare(const std::string& name);

    /// An empty name is silence. What plays goes on until the new tune is ready, then one fades into the other.
    void Play(const std::string& name, float fadeSeconds = 1.5f);
    void Pause() { mixer.Pause(voice); }
    void Resume() { mixer.Resume(voice); }

    /// Each frame.
    void Update();

    bool Has(const std::string& name) const { return tunes.contains(name); }
    const std::string& Heard() const { return heard; }

private:
    bool IsReady(const std::string& name) const;
    void ForgetOldTunes();

    Mixer& mixer;
    std::string soundFont;
    InstrumentBook instruments;
    std::map<std::string, Tune> tunes;
    std::map<std::string, std::shared_future<SoundRef>> played;
    std::vector<std::string> lastWanted;  // the newest last

    std::string wanted, heard;
    float fade = 0;
    VoiceId voice = 0;
};
