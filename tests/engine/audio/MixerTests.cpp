/*
 * Runs the Mixer by hand, calling Render where a sound card would, and reads the result as plain
 * numbers. Sounds from Level hold one constant height, so a single sample tells volumes and sums,
 * and a jump between frames would be a click. Hear publishes what the test has changed, renders
 * the time asked for and gives the last frame, when gradual changes have had time to settle. A
 * voice is known by its VoiceId, and Find gives nothing once it has ended. The last test alone
 * opens a device.
 */
#include "engine/audio/basics/Decibels.h"
#include "engine/audio/mixing/Mixer.h"
#include "engine/audio/mixing/SoundDevice.h"

#include <SDL.h>
#include <chrono>
#include <glm/geometric.hpp>
#include <gtest/gtest.h>
#include <thread>

/// A sound that stands still at a height: what the mixer does to it is easily seen.
static SoundRef Level(float height, float seconds, SoundGroup group = SoundGroup::Effects)
{
    const auto make = [=] { return ToSamples(std::vector<float>(static_cast<size_t>(seconds * SampleRate), height)); };
    const auto sound = std::make_shared<Sound>(group, /*channels*/ 1, make);
    // Made at once, so that the mixer has samples from the first frame.
    sound->Make();
    return sound;
}

class MixerTest : public testing::Test
{
protected:
    /// The last frame of the seconds that follow: left and right.
    glm::vec2 Hear(float seconds)
    {
        std::vector<float> stereo(2 * static_cast<size_t>(seconds * SampleRate));
        // Hands over the changes made since the last call; it precedes Render so that they are
        // heard in this stretch.
        mixer.Publish();
        mixer.Render(stereo.data(), static_cast<int>(stereo.size() / 2));
        // Compares each sample with the same side one frame earlier. The maximum lasts for the
        // whole test, but a step between two calls of Hear is not seen.
        for (size_t i = 2; i < stereo.size(); ++i)
            largestStep = std::max(largestStep, std::fabs(stereo[i] - stereo[i - 2]));
        return {stereo[stereo.size() - 2], stereo[stereo.size() - 1]};
    }

    Mixer mixer;
    float largestStep = 0;
};

TEST_F(MixerTest, SoundsOverlapAndEndByThemselves)
{
    const SoundRef sound = Level(0.2f, 1);
    const VoiceId first = mixer.Play(sound);
    EXPECT_NEAR(Hear(0.5f).x, 0.2f, 0.001f);
    // Starts at 0.5 s: at 0.9 s both sound and add up to 0.4, and at 1.1 s the first has ended and
    // 0.2 is left.
    const VoiceId second = mixer.Play(sound);
    EXPECT_NEAR(Hear(0.4f).x, 0.4f, 0.001f);
    EXPECT_NEAR(mixer.GetSeconds(second), 0.4f, 0.001f);
    EXPECT_NEAR(Hear(0.2f).x, 0.2f, 0.001f);
    EXPECT_FALSE(mixer.Find(first));
    EXPECT_TRUE(mixer.Find(second));
    Hear(1);
    EXPECT_FALSE(mixer.Find(second));
    // After one more Publish the mixer must have let go of the sound, leaving the test with the
    // only reference.
    mixer.Publish();
    EXPECT_EQ(sound.use_count(), 1);
}

TEST_F(MixerTest, APausedVoiceGoesOnWhereItWasAndAStoppedOneIsGone)
{
    const VoiceId voice = mixer.Play(Level(0.5f, 1));
    Hear(0.5f);
    mixer.Find(voice)->isPaused = true;
    // Far longer than the half second that is left, so a pause that used up time would end the
    // voice.
    EXPECT_EQ(Hear(5).x, 0);
    ASSERT_TRUE(mixer.Find(voice));
    mixer.Find(voice)->isPaused = false;
    EXPECT_NEAR(Hear(0.4f).x, 0.5f, 0.001f);

    mixer.Stop(voice);
    EXPECT_FALSE(mixer.Find(voice));
    // The sound had 0.1 s left, so this silence comes from Stop and not from its end.
    EXPECT_EQ(Hear(0.09f).x, 0);
    EXPECT_LT(largestStep, 0.01f);  // no click after the start
}

TEST_F(MixerTest, PlacedSoundsComeFromTheirSideAndFadeWithDistance)
{
    struct Case
    {
        const char* what;
        glm::vec3 place;
        float turn;  // of the listener to the right, in degrees
        int side;    // -1 left, 0 middle, 1 right
    };
    // Ahead is positive z and right is positive x. After a turn of 90 degrees to the right, what
    // was ahead is on the left.
    const Case cases[] = {{"right", {3, 0, 0}, 0, 1},
                          {"left", {-3, 0, 0}, 0, -1},
                          {"ahead", {0, 0, 3}, 0, 0},
                          {"behind", {0, 0, 3}, 180, 0},
                          {"ahead, but we turned right", {0, 0, 3}, 90, -1}};
    for (const auto& [what, place, turn, side] : cases)
    {
        SCOPED_TRACE(what);
        mixer.SetListener({{0, 0, 0}, glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0))});
        const VoiceId voice = mixer.Play(Level(0.3f, 1), {.spatialShare = 1, .place = place, .reach = 20});
        const glm::vec2 near = Hear(0.1f);
        // One side must lead by more than 0.05 exactly when the case says so; for the middle both
        // comparisons are false.
        EXPECT_EQ(near.x - near.y > 0.05f, side < 0);
        EXPECT_EQ(near.y - near.x > 0.05f, side > 0);
        EXPECT_GT(std::min(near.x, near.y), 0);

        mixer.Find(voice)->place = place * 3.0f;
        EXPECT_LT(glm::length(Hear(0.1f)), 0.6f * glm::length(near));
        // 21 units, just beyond the reach of 20, so nothing is left.
        mixer.Find(voice)->place = place * 7.0f;
        EXPECT_EQ(glm::length(Hear(0.1f)), 0);
        // Half of the sound no longer depends on the place: 0.5 * 0.3 = 0.15 is heard although the
        // voice is still out of reach.
        mixer.Find(voice)->spatialShare = 0.5f;
        EXPECT_NEAR(Hear(0.1f).x, 0.15f, 0.001f);
        mixer.Stop(voice);
        Hear(0.1f);
    }
}

TEST_F(MixerTest, GroupsHaveVolumes)
{
    mixer.Play(Level(0.5f, 9, SoundGroup::Music));
    mixer.SetVolume(SoundGroup::Effects, 0);
    EXPECT_NEAR(Hear(0.1f).x, 0.5f, 0.001f);
    // A factor of 0.1 makes 0.05 of 0.5, and the 6 decibels on Master nearly double that to 0.1.
    mixer.SetVolume(SoundGroup::Music, FactorOfDecibels(-20));
    EXPECT_NEAR(Hear(0.1f).x, 0.05f, 0.001f);
    mixer.SetVolume(SoundGroup::Master, FactorOfDecibels(6));
    EXPECT_NEAR(Hear(0.1f).x, 0.1f, 0.001f);
    mixer.SetVolume(SoundGroup::Master, FactorOfDecibels(SilentDecibels));
    EXPECT_EQ(Hear(0.1f).x, 0);
}

TEST_F(MixerTest, MusicFromAPlaceDrownsTheMusicThatIsEverywhere)
{
    mixer.Play(Level(0.5f, 20, SoundGroup::Music));
    mixer.Play(Level(0.1f, 20));
    // At the listener's place it sounds with 2 * 0.2 = 0.4. With the effect that makes 0.5, while
    // the music without a place is silent; all three together would be 1.0.
    const VoiceId piano = mixer.Play(Level(0.2f, 20, SoundGroup::Music), {.volume = 2, .spatialShare = 1, .reach = 10});
    EXPECT_NEAR(Hear(1).x, 0.5f, 0.001f);  // the piano and the effect
    mixer.Find(piano)->place = {0, 0, 11};
    EXPECT_NEAR(Hear(1).x, 0.6f, 0.001f);
    mixer.Find(piano)->place = {};
    // 0.3 is weaker than the piano's 0.4, so the radio is not added.
    const VoiceId radio = mixer.Play(Level(0.3f, 20, SoundGroup::Music), {.spatialShare = 1, .reach = 10});
    EXPECT_NEAR(Hear(1).x, 0.5f, 0.001f);  // only the louder one
    mixer.Stop(radio);
    mixer.Stop(piano);
    EXPECT_NEAR(Hear(1).x, 0.6f, 0.001f);
}

/// Whether somebody hears it or not, time passes alike.
TEST_F(MixerTest, PitchChangesTheSpeedAndLoopsGoOn)
{
    for (const float volume : {0.0f, 1.0f})
    {
        SCOPED_TRACE(volume);
        const VoiceId fast = mixer.Play(Level(0.1f, 1), {.volume = volume, .pitch = 2});
        const VoiceId loop = mixer.Play(Level(0.1f, 0.3f), {.volume = volume, .pitch = 0.5f, .loops = true});
        // At double speed one second lasts 0.5 s: the voice is there at 0.49 s and gone at 0.51 s.
        Hear(0.49f);
        EXPECT_TRUE(mixer.Find(fast));
        Hear(0.02f);
        EXPECT_FALSE(mixer.Find(fast));
        EXPECT_NEAR(Hear(9.29f).x, 0.1f * volume, 0.001f);
        // A round of 0.3 s takes 0.6 s at half speed. The 0.2 s after the last full round move 0.1
        // s through the sound, which is what GetSeconds counts.
        EXPECT_NEAR(mixer.GetSeconds(loop), 0.1f, 0.001f);  // 9.8 s are 16 rounds and 0.2 s
        mixer.Stop(loop);
    }
}

TEST_F(MixerTest, ADinNeitherClipsNorForgetsAnyone)
{
    const SoundRef sound = Level(0.9f, 0.1f);
    std::vector<VoiceId> voices;
    for (int i = 0; i < 3000; ++i)
        voices.push_back(mixer.Play(sound));
    // A plain sum would be 3000 * 0.9 = 2700.
    EXPECT_LE(Hear(0.05f).x, 1);
    Hear(0.1f);
    for (const VoiceId voice : voices)
        EXPECT_FALSE(mixer.Find(voice));
    EXPECT_TRUE(mixer.Find(mixer.Play(sound)));
}

TEST(MixerOnACard, PlaysOnAThreadOfItsOwn)
{
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    Mixer mixer;
    // Declared after the mixer and so destroyed before it: the device must not outlive what it
    // plays from.
    const auto card = SoundDevice::Open(mixer);
    ASSERT_TRUE(card);
    const VoiceId voice = mixer.Play(Level(0.1f, 0.1f));
    mixer.Publish();
    // The test itself renders nothing, so the voice can end only through the device.
    while (mixer.Find(voice))
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
}
