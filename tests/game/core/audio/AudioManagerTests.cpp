/*
 * Asks the game's AudioManager for effects and tunes, lets time pass with PlayFrame and Play, and
 * checks what can then be heard. Effects are judged by the decibels of their group, by log lines
 * and by the samples gathered through Audio::tape. Tunes are judged by VolumeOf, which reads the
 * playing sources of the world, so a test has to play at least a frame between a request and its
 * check. The music tests share the fixture of the effects under another name, and one fixture
 * built on it opens a sound driver as well.
 */
#include "engine/audio/Audio.h"
#include "engine/scene/Describe.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <SDL.h>
#include <algorithm>
#include <set>

namespace
{
class AudioManagerSounds : public GameTest
{
protected:
    /// How loud a tune is; 1 = as its record says, 0 = not to be heard.
    float VolumeOf(const std::string& tune) const
    {
        // A source that holds the tune but does not play is passed over. Dividing by the volume of
        // the record makes 1 mean full strength for a quiet tune too: a source at 0.3 whose record
        // says 0.6 gives 0.5.
        for (const AudioSource* source : World::FindAll<AudioSource>())
            if (source->clip == tune && source->IsPlaying())
                return source->volume / audio.GetBGMAudioData(tune)->GetVolume();
        return 0;
    }

    void PlayBGM(const std::string& tune)
    {
        audio.PlayBGM(tune);
        PlayFrame();
    }

    AudioManager& audio = *AudioManager::Instance();
};

TEST_F(AudioManagerSounds, AreAsLoudAsThePlayerWants)
{
    struct Case
    {
        float volume, decibels;
    };
    // The scale is linear in decibels, -60 + 60 * volume, with the volume held between 0 and 1. So
    // 0.25 gives -45, -1 counts as 0 and 2 counts as 1. The -15 below is what 0.75 would give.
    constexpr Case cases[] = {{-1, -60}, {0, -60}, {0.25f, -45}, {1, 0}, {2, 0}};
    PlayFrame();
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), -15);  // as a new player begins
    for (auto [volume, decibels] : cases)
    {
        SCOPED_TRACE(volume);
        OfflineDataManager::Instance()->SetSFXVol(volume);
        EXPECT_EQ(Audio::GetDecibels(SoundGroup::Effects), decibels);
        OfflineDataManager::Instance()->SetBGMVol(volume);
        EXPECT_EQ(Audio::GetDecibels(SoundGroup::Music), decibels);
    }
}

TEST_F(AudioManagerSounds, AreFoundByTheirNames)
{
    const LogCatcher log;
    audio.PlaySFX("click");
    EXPECT_EQ(log.lines, std::vector<std::string>());

    audio.PlaySFX("klick");
    audio.PlayBGM("click");
    audio.PlaySFXAtPoint("klick", {});
    // The three requests together may leave one line only, so neither asking for an effect as a
    // tune nor the second request for klick adds another.
    EXPECT_EQ(log.lines, std::vector<std::string>{"Can't find SFX AudioData with name klick"});
}

TEST_F(AudioManagerSounds, AreNotLouderIfTwoAskForThemAtOnce)
{
    // Returns the loudest sample of the first half second after the sound was asked for the given
    // number of times within one frame.
    const auto hear = [this](int times)
    {
        std::vector<float> heard;
        Audio::tape = &heard;
        for (int time = 0; time < times; ++time)
            audio.PlaySFX("Quest Mulai");
        Play(0.5f);
        // The tape points to a local vector, so it has to be taken out before the lambda returns.
        Audio::tape = nullptr;
        // Lets the sound run out. Otherwise its rest would mix into the next measurement, and the
        // two calls below may be evaluated in either order.
        Play(Audio::GetLength("Quest Mulai"));
        return std::ranges::max(heard);
    };
    EXPECT_FLOAT_EQ(hear(2), hear(1));
}

TEST_F(AudioManagerSounds, OfOneNameCanDiffer)
{
    std::unique_ptr<AudioData> steps;
    FromJson(steps, R"({ "class": "AudioDataRandomClip", "SoundClips": ["Place", "Papan"],
                         "IsRandomizeVolume": true, "VolumeRange": [0.5, 0.7], "PitchRange": [1.2, 1.5] })");
    std::set<std::string> clips;
    std::set<float> volumes, pitches;
    // If both clips are equally likely, fifty draws miss one of them with a chance of only 2 in
    // 2^50.
    for (int i = 0; i < 50; ++i)
    {
        clips.insert(steps->GetClip());
        volumes.insert(steps->GetVolume());
        pitches.insert(steps->GetPitch());
    }
    EXPECT_EQ(clips, (std::set<std::string>{"Papan", "Place"}));
    EXPECT_GE(*volumes.begin(), 0.5f);
    EXPECT_LE(*volumes.rbegin(), 0.7f);
    EXPECT_GT(volumes.size(), 10u);
    // The data asks for a random volume but not for a random pitch, so the pitch stays at the
    // lower end of its range.
    EXPECT_EQ(pitches, std::set<float>{1.2f});
}

TEST_F(AudioManagerSounds, OfTheSceneHaveTheirPitch)
{
    FromJson(audio, R"({ "listSFXData": [{ "AudioName": "hurry", "SoundClip": "Fail", "PitchRange": [4, 4] }] })");
    audio.PlaySFXAtPoint("hurry", {});
    // At pitch 4 a sound takes a quarter of its length: one of 2 seconds is over after 0.5. Once
    // that time and a little more have passed, the tape must hold nothing but zeros.
    Play(Audio::GetLength("Fail") / 4 + 0.1f);
    std::vector<float> rest;
    Audio::tape = &rest;
    Play(0.1f);
    Audio::tape = nullptr;
    EXPECT_EQ(std::ranges::count(rest, 0), std::ssize(rest));
}

using AudioManagerMusic = AudioManagerSounds;

TEST_F(AudioManagerMusic, FadesFromOneTrackToTheNext)
{
    PlayBGM("Day BGM");
    EXPECT_EQ(VolumeOf("Day BGM"), 1);

    Time::scale = 0;  // also while the game pauses
    PlayBGM("Night BGM");
    struct Moment
    {
        float day, night;
    };
    // Each row is half a second later. The old track falls silent within one second, and only then
    // does the new one rise for another: day is at 0.5 after 0.5 s, both are at 0 after 1 s and
    // night is at 0.5 after 1.5 s. The tolerance also covers the frame that PlayBGM has already
    // played.
    for (const auto [day, night] : {Moment{0.5f, 0}, {0, 0}, {0, 0.5f}, {0, 1}, {0, 1}})
    {
        Play(0.5f);
        EXPECT_NEAR(VolumeOf("Day BGM"), day, 0.03f);
        EXPECT_NEAR(VolumeOf("Night BGM"), night, 0.03f);
    }
}

TEST_F(AudioManagerMusic, ChangesAgainFromWhatIsHeard)
{
    PlayBGM("Day BGM");
    PlayBGM("Night BGM");
    Play(1.5f);
    PlayBGM("Fight Theme");
    Play(0.5f);
    // After 1.5 s the night track had risen to 0.5. It fades from there and again takes a full
    // second, so half of that leaves 0.25.
    EXPECT_NEAR(VolumeOf("Night BGM"), 0.25f, 0.03f);
    PlayBGM("bgmwin");
    EXPECT_EQ(VolumeOf("Night BGM"), 0);
    Play(0.5f);
    EXPECT_NEAR(VolumeOf("bgmwin"), 0.5f, 0.03f);  // at once, for the theme has not been heard yet
}

TEST_F(AudioManagerMusic, PausesAndGoesOn)
{
    PlayBGM("Day BGM");
    audio.PauseBGM();
    // Asking again for the tune that is paused must not wake it; that is left to ResumeBGM, which
    // brings it back at full strength without a fade.
    PlayBGM("Day BGM");
    EXPECT_EQ(VolumeOf("Day BGM"), 0);
    audio.ResumeBGM();
    EXPECT_EQ(VolumeOf("Day BGM"), 1);

    audio.PauseBGM();
    // Another tune does play in spite of the pause. One second is enough for it, where a change
    // between audible tracks takes two.
    PlayBGM("Night BGM");
    EXPECT_EQ(VolumeOf("Day BGM"), 0);
    Play(1);  // nobody hears an end that would be waited for
    EXPECT_EQ(VolumeOf("Night BGM"), 1);
}

TEST_F(AudioManagerMusic, WaitsForTheSoundThatEndsLast)
{
    PlayBGM("Day BGM");
    struct Case
    {
        std::string first, second;
    };
    for (const auto& [first, second] : {Case{"ambulance", "Quest Finish"}, {"Quest Finish", "ambulance"}})
    {
        SCOPED_TRACE(first);
        audio.PlaySFXPauseBGM(first);
        Play(0.5f);
        audio.PlaySFXPauseBGM(second);
        // Half a second of the first sound has passed when the second begins. If they last 3 and 2
        // seconds, 2.5 and 2 are left, and the music has to wait for the 2.5. The checks lie 0.1 s
        // before and after that moment.
        Play(std::max(Audio::GetLength(first) - 0.5f, Audio::GetLength(second)) - 0.1f);
        EXPECT_EQ(VolumeOf("Day BGM"), 0);
        Play(0.2f);
        EXPECT_EQ(VolumeOf("Day BGM"), 1);
    }
}

/// Only a sound card does not wait for a tune to be made.
class AudioManagerMusicOnACard : public AudioManagerMusic
{
protected:
    AudioManagerMusicOnACard() { Open("dummy"); }
    // SDL has no driver of this name, so the tests that follow are again without a card.
    ~AudioManagerMusicOnACard() override { Open("no such driver"); }

    static void Open(const char* driver)
    {
        // The override priority makes the hint win over an environment variable that names a
        // driver. It has to be set before the card is opened.
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, driver, SDL_HINT_OVERRIDE);
        Audio::OpenSoundCard();
    }
};

TEST_F(AudioManagerMusicOnACard, GoesOnUntilTheNextTrackIsReady)
{
    PlayBGM("Day BGM");
    // With a card even the first tune takes a while to be made, so its start is awaited here and
    // not assumed after one frame.
    while (VolumeOf("Day BGM") == 0)
        PlayFrame();

    PlayBGM("Night BGM");
    for (; !Audio::IsReady("Night BGM"); PlayFrame())
        ASSERT_EQ(VolumeOf("Day BGM"), 1);
    // Counted from the moment the track is ready: one second for the old one to fade, then half of
    // the rise.
    Play(1.5f);
    EXPECT_NEAR(VolumeOf("Night BGM"), 0.5f, 0.05f);
}

TEST_F(AudioManagerMusic, IsStartedByData)
{
    Event<> begun;
    const auto read = [&]
    {
        FromJson(begun, R"([{ "call": "AudioManager.PlaySFX", "with": "Drama" },
                            { "call": "AudioManager.PlayBGM", "with": "Fight Theme" }])");
    };
    // An empty list means that both calls were understood as they were read. Nothing is played
    // until the event is raised.
    EXPECT_EQ(FaultsOf(read), std::vector<std::string>());
    begun.Raise();
    PlayFrame();
    EXPECT_EQ(VolumeOf("Fight Theme"), 1);
}
}  // namespace
