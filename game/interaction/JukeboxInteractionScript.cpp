/*
 * Chooses a song by the hour, plays it in place of the scene's music and is busy until shortly
 * after its end. A song ends in one of two ways: its timer runs out, or the game reports that the
 * other music is over. Both lead through StopPlaying, but only the timer brings the scene's music
 * back from here.
 */
#include "game/interaction/JukeboxInteractionScript.h"

#include "engine/audio/Audio.h"
#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/clock/DayNightManager.h"

#include <algorithm>

DESCRIBE(JukeboxMusic) { FIELDS(timeRange, bgmID); }
DESCRIBE(JukeboxInteractionScript)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(musicList, fallbackMusicID, onMusicStarted, onMusicFinished);
}

AudioID JukeboxInteractionScript::ChooseMusic() const
{
    const auto fitsNow = [](const JukeboxMusic& music)
    { return DayNightManager::Instance()->IsCurrentTimeWithinRange(music.timeRange); };
    const auto found = std::ranges::find_if(musicList, fitsNow);
    // The first entry that fits decides. If it names no music, later entries are not tried and the
    // fallback list is used.
    if (found != musicList.end() && !found->bgmID.empty())
        return found->bgmID;
    return fallbackMusicID.empty() ? AudioID() : Chance::OneOf(fallbackMusicID);
}

void JukeboxInteractionScript::Execute()
{
    const AudioID id = ChooseMusic();
    const AudioData* const music = id.empty() ? nullptr : AudioManager::Instance()->GetBGMAudioData(id);
    // With no song to play it does not become busy, and she can use it again at once.
    if (!music)
        return;
    isBusy = true;
    GameManager::Instance()->PlayInPlaceOfSceneBGM(id);
    GameManager::Instance()->OnOtherMusicOver.Add(this, &JukeboxInteractionScript::StopPlaying);
    onMusicStarted.Raise();
    songEnd = CallLaterInRealTime(this, Audio::GetLength(music->GetClip()), [this] { OnMusicFinished(); });
}

void JukeboxInteractionScript::OnMusicFinished()
{
    // The timer runs on in real time while the music is paused, so it looks again every second
    // until the pause is over.
    if (AudioManager::Instance()->IsBGMPaused())  // a commercial has music of its own
        return void(songEnd = CallLaterInRealTime(this, 1, [this] { OnMusicFinished(); }));
    // Comes first, so that it no longer listens when the scene's music returns and cannot be
    // stopped twice.
    StopPlaying();
    GameManager::Instance()->ReturnToSceneBGM();
}

void JukeboxInteractionScript::StopPlaying()
{
    GameManager::Instance()->OnOtherMusicOver.Remove(this, &JukeboxInteractionScript::StopPlaying);
    // Needed if the song was cut short: the old timer would otherwise end a later song too early.
    Tweens::Cancel(songEnd);
    onMusicFinished.Raise();

    constexpr float rest = 2;  // seconds
    // It stays busy through the rest: a song of 180 seconds blocks it for about 182.
    CallLater(this, rest, [this] { isBusy = false; });
}
