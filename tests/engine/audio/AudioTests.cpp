/*
 * Plays sounds through the static Audio interface and AudioSource components, and judges them by
 * their state and by what lands on a tape of interleaved left and right samples. The fixture takes
 * the passing of time from GameTest: Play lets seconds go by, and Hear does the same with a fresh
 * tape and gives the peak of either side. Played and heard seconds add up within a test, so the
 * order of calls is part of each case. The last two tests reach sounds through JSON instead of
 * code.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"
#include "tests/DataFaults.h"
#include "tests/GameTest.h"

#include <SDL.h>
#include <glm/vec2.hpp>

struct Bell
{
    SoundName sound;

    void Describe(Description& description);
};
DESCRIBE(Bell) { FIELDS(sound); }

/// Something of a scene that can be rung.
struct Doorbell : Component
{
    void Describe(Description& description) override;

    Event<> rung;
};
DESCRIBE(Doorbell) { FIELDS(rung); }

namespace
{
class AudioTest : public GameTest
{
protected:
    /// The loudest of the seconds that follow, left and right.
    glm::vec2 Hear(float seconds)
    {
        // Nothing here takes the tape away again, so a later Play may still write to it; clearing
        // it keeps those samples out of the new measurement.
        stereo.clear();
        Audio::tape = &stereo;
        Play(seconds);
        // Starting from zero makes silence exactly 0, which the EXPECT_EQ checks rely on. Samples
        // keep their sign, so the peak is that of the positive swings.
        glm::vec2 loudest{0};
        for (size_t i = 0; i < stereo.size(); ++i)
            loudest[i % 2] = std::max(loudest[i % 2], stereo[i]);
        return loudest;
    }

    AudioSource* AddSource(const std::string& clip)
    {
        auto* source = World::AddObject("Radio")->AddComponent<AudioSource>();
        source->clip = clip;
        return source;
    }

private:
    std::vector<float> stereo;
};

TEST_F(AudioTest, OneShotsNeedOnlyAName)
{
    Audio::Play("Quest Mulai");
    const float loud = Hear(0.2f).x;
    EXPECT_GT(loud, 0.05f);
    // A factor of 0.1, set while the sound is already running: the next Hear must notice it
    // without a new Play.
    Audio::SetDecibels(SoundGroup::Effects, -20);
    EXPECT_EQ(Audio::GetDecibels(SoundGroup::Effects), -20);
    EXPECT_LT(Hear(0.5f).x, loud);
    // 0.7 s have been heard, so a full length more is surely past the end.
    Play(Audio::GetLength("Quest Mulai"));
    EXPECT_EQ(Hear(0.2f).x, 0);

    Audio::PlayAt("Fail", {-5, 0, 0});
    const glm::vec2 placed = Hear(0.2f);
    EXPECT_GT(placed.x, 2 * placed.y);
    Play(Audio::GetLength("Fail"));
    for (int time = 0; time < 2; ++time)  // it has met two things at once
        Audio::PlayAt("Fail", {-5, 0, 0});
    // Two calls in one moment must be as loud as one; if both were mixed, the peak would be about
    // twice placed.x.
    EXPECT_FLOAT_EQ(Hear(0.2f).x, placed.x);
}

TEST_F(AudioTest, AnUnknownNameIsLoggedOnce)
{
    const LogCatcher log;
    Audio::Play("klick");
    Audio::Play("klick");
    Audio::Play("");  // the field of a button that makes no sound
    EXPECT_EQ(log.lines, std::vector<std::string>{"There is no sound \"klick\""});
}

TEST_F(AudioTest, ASourcePlaysPausesAndGoesOn)
{
    AudioSource* source = AddSource("ambulance");
    source->Play();
    Play(0.5f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->GetTime(), 0.5f, 0.01f);

    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    // The pause outlasts these seconds without losing the place: after Resume the time is still
    // 0.5 s.
    Play(5);
    source->Resume();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->GetTime(), 0.5f, 0.01f);

    // A new clip does not stop what is running. The next Play starts from 0 with the new name.
    source->clip = "duck";
    EXPECT_TRUE(source->IsPlaying());
    source->Play();
    EXPECT_NEAR(source->GetTime(), 0, 0.01f);
    // Ends 0.04 s before the clip does; the 0.06 s after it lead 0.02 s past the end.
    Play(Audio::GetLength(source->clip) - 0.04f);
    EXPECT_TRUE(source->IsPlaying());
    Play(0.06f);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioTest, AOneShotSoundsOverALoop)
{
    AudioSource* source = AddSource("Quest Interact");
    source->loops = true;
    source->Play();
    source->PlayOneShotScaled("Drama", 0.5f);
    // Stop ends the loop but not the one-shot, so something is still heard while IsPlaying, which
    // speaks of the clip, is false.
    source->Stop();
    EXPECT_GT(Hear(0.2f).x, 0.02f);
    EXPECT_FALSE(source->IsPlaying());
    Play(Audio::GetLength("Drama"));
    EXPECT_EQ(Hear(0.2f).x, 0);
}

TEST_F(AudioTest, ASourceIsHeardWhereItsObjectIs)
{
    AudioSource* source = AddSource("Quest Interact");
    source->loops = true;
    source->spatialShare = 1;
    source->object->SetPosition({5, 0, 0});
    source->Play();
    // The two calls hear different half seconds of the loop, one after the other; the sides differ
    // by far more than that should matter.
    EXPECT_GT(Hear(0.5f).y, 2 * Hear(0.5f).x);
    source->object->SetPosition({-5, 0, 0});
    // Lets the move take effect before measuring, so that the old side does not count.
    Play(0.2f);
    EXPECT_GT(Hear(0.5f).x, 2 * Hear(0.5f).y);
    Audio::SetListener({0, 0, 100}, glm::quat(1, 0, 0, 0));
    Play(0.2f);
    EXPECT_EQ(Hear(0.5f).x, 0);
}

TEST_F(AudioTest, ASourceEndsWithItsObject)
{
    AudioSource* source = AddSource("ambulance");
    source->playsWhenActive = true;
    // Play has no effect on an inactive object. Becoming active then starts the clip because of
    // playsWhenActive.
    source->object->SetActive(false);
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->object->SetActive(true);
    EXPECT_TRUE(source->IsPlaying());
    source->PlayOneShot("Drama");
    EXPECT_GT(Hear(0.2f).x, 0.01f);

    // The clip and the one-shot were both started on this object, and neither may outlive it.
    World::Destroy(source->object);
    Play(0.1f);
    EXPECT_EQ(Hear(0.2f).x, 0);
}

TEST_F(AudioTest, TheGameCanPauseWhileScreensGoOn)
{
    AudioSource* screen = AddSource("Quest Mulai");
    AudioSource* street = AddSource("Quest Mulai");
    street->pausesWithGame = true;
    screen->Play();
    street->Play();
    Play(0.2f);
    // Sound time still passes at a scale of 0: the screen goes from 0.2 to 0.4 s, while the street
    // waits at 0.2 s and goes on from there later.
    Time::scale = 0;
    Play(0.2f);
    EXPECT_NEAR(screen->GetTime(), 0.4f, 0.01f);
    EXPECT_NEAR(street->GetTime(), 0.2f, 0.01f);
    Time::scale = 1;
    Play(0.2f);
    EXPECT_NEAR(street->GetTime(), 0.4f, 0.01f);
}

/// A change of music: the next tune is made while the old one plays, then one fades into the other.
TEST_F(AudioTest, TunesFadeOverWithoutASilence)
{
    AudioSource* day = AddSource("bgmwin");
    AudioSource* night = AddSource("Fight Theme");
    Hear(0);  // from now on somebody listens
    day->loops = night->loops = true;
    day->Play();
    EXPECT_TRUE(day->IsPlaying());
    EXPECT_EQ(day->GetTime(), 0);
    Audio::Prepare(night->clip);
    EXPECT_GT(Hear(0.5f).x, 0.01f);
    EXPECT_TRUE(Audio::IsReady(night->clip));  // a tape waits for it

    day->FadeVolume(0, {.seconds = 1});
    // Silent before Play, or the tune would start at its former volume and then drop to the
    // beginning of its fade.
    night->volume = 0;
    night->Play();
    night->FadeVolume(1, {.seconds = 1});
    // Fades must run on in a paused game. Ten times 0.2 s is twice the length of the fades, and no
    // stretch of it may be silent.
    Time::scale = 0;
    for (int moment = 0; moment < 10; ++moment)
        EXPECT_GT(Hear(0.2f).x, 0.01f) << moment;
    EXPECT_EQ(day->volume, 0);
    EXPECT_EQ(night->volume, 1);
}

TEST_F(AudioTest, NothingNoticesThatThereIsNoSoundCard)
{
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "no such driver", SDL_HINT_OVERRIDE);
    Audio::OpenSoundCard();
    AudioSource* music = AddSource("Day BGM");
    music->Play();
    EXPECT_TRUE(Audio::IsReady("Day BGM"));
    // Time runs without a card too: the tune still plays 0.1 s before its end and is over 0.1 s
    // after it.
    Play(Audio::GetLength(music->clip) - 0.1f);
    EXPECT_TRUE(music->IsPlaying());
    Play(0.2f);
    EXPECT_FALSE(music->IsPlaying());
}

TEST(AudioNames, AreCheckedWhenDataIsRead)
{
    Bell bell;
    EXPECT_TRUE(FaultsOf([&] { FromJson(bell, R"({"sound": ""})"); }).empty());
    EXPECT_TRUE(FaultsOf([&] { FromJson(bell, R"({"sound": "duck"})"); }).empty());
    EXPECT_EQ(ToJson(bell), R"({"sound":"duck"})");
    // A wrong name is reported on reading, with file and field, not first when somebody plays it.
    EXPECT_EQ(FaultsOf([&] { FromJson(bell, R"({"sound": "dug"})", "bell.json"); }),
              std::vector<std::string>{"bell.json: sound finds no sound \"dug\""});
}

TEST_F(AudioTest, DataCanCallASource)
{
    SceneObject* object = World::AddObject("Door");
    const auto faults = FaultsOf(
        [&]
        {
            FromJson(*object, R"({
                "components": [
                    { "class": "AudioSource", "clip": "Papan", "loops": true },
                    { "class": "Doorbell", "rung": [
                        { "object": "Door", "call": "AudioSource.Play" },
                        { "object": "Door", "call": "AudioSource.PlayOneShot", "with": "click" } ] }
                ] })");
        });
    EXPECT_EQ(faults, std::vector<std::string>());
    // Raises both calls of the list. IsPlaying answers for AudioSource.Play alone, as a one-shot
    // does not count for it.
    object->GetComponent<Doorbell>()->rung.Raise();
    EXPECT_TRUE(object->GetComponent<AudioSource>()->IsPlaying());
}
}  // namespace
