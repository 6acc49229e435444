#pragma once
#include "engine/scene/Event.h"
#include "engine/tween/Tween.h"
#include "game/core/audio/AudioID.h"
#include "game/interaction/TriggerEventBaseClass.h"

#include <glm/vec2.hpp>

/// What the jukebox likes to play at some hours of the day.
struct JukeboxMusic
{
    glm::vec2 timeRange{0};  // also over midnight; the same hour twice: always
    AudioID bgmID;           // none: whatever it plays at all other hours

    void Describe(Description& description);
};

/// Plays a song in place of the scene's music, but not over that of a story. Until it is over nobody can put on another
/// one.
class JukeboxInteractionScript : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override { return !isBusy; }
    void Execute() override;

    Event<> onMusicStarted, onMusicFinished;

private:
    AudioID ChooseMusic() const;
    void OnMusicFinished();
    void StopPlaying();

    std::vector<JukeboxMusic> musicList;   // the first one that fits
    std::vector<AudioID> fallbackMusicID;  // any of them, at all other hours

    bool isBusy = false;
    TweenId songEnd = 0;
};
