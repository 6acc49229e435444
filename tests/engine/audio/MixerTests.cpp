#include "engine/audio/basics/Decibels.h"
#include "engine/audio/mixing/Mixer.h"
#include "engine/audio/mixing/SoundDevice.h"

#include <SDL.h>
#include <chrono>
#include <gtest/gtest.h>
#include <thread>

/// A sound that stands still at a height: what the mixer does to it is easily seen.
static SoundRef Level(float height, float seconds)
{
    return MakeSound(std::vector<float>(static_cast<size_t>(seconds * SampleRate), height), 1);
}

class Mixing : public testing::Test
{
protected:
    /// The last frame of the seconds that follow: left and right.
    glm::vec2 Hear(float seconds)
    {
        std::vector<float> stereo(2 * static_cast<size_t>(seconds * SampleRate));
        mixer.Render(stereo.data(), static_cast<int>(stereo.size() / 2));
        for (size_t i = 2; i < stereo.size(); ++i)
            largestStep = std::max(largestStep, std::fabs(stereo[i] - stereo[i - 2]));
        return {stereo[stereo.size() - 2], stereo[stereo.size() - 1]};
    }

    Mixer mixer;
    float largestStep = 0;
};

TEST_F(Mixing, OneShotsOverlapAndEndByThemselves)
{
    const SoundRef sound = Level(0.2f, 1);
    const VoiceId first = mixer.Play(sound);
    EXPECT_NEAR(Hear(0.5f).x, 0.2f, 0.001f);
    const VoiceId second = mixer.Play(sound);
    EXPECT_NEAR(Hear(0.4f).x, 0.4f, 0.001f);
    EXPECT_NEAR(Hear(0.2f).x, 0.2f, 0.001f);
    EXPECT_FALSE(mixer.IsPlaying(first));
    EXPECT_TRUE(mixer.IsPlaying(second));
    Hear(1);
    EXPECT_FALSE(mixer.IsPlaying(second));
    EXPECT_EQ(sound.use_count(), 1);
}

TEST_F(Mixing, APausedVoiceGoesOnWhereItWasAndAStoppedOneIsGone)
{
    const VoiceId voice = mixer.Play(Level(0.5f, 1));
    Hear(0.5f);
    mixer.Pause(voice);
    EXPECT_EQ(Hear(5).x, 0);
    EXPECT_TRUE(mixer.IsPlaying(voice));
    mixer.Resume(voice);
    EXPECT_NEAR(Hear(0.4f).x, 0.5f, 0.001f);

    mixer.Stop(voice);
    EXPECT_EQ(Hear(0.05f).x, 0);
    mixer.Resume(voice);
    EXPECT_EQ(Hear(0.05f).x, 0);
    EXPECT_FALSE(mixer.IsPlaying(voice));
    EXPECT_LT(largestStep, 0.01f);  // no click after the start
}

TEST_F(Mixing, PlacedSoundsComeFromTheirSideAndFadeWithDistance)
{
    struct Case
    {
        const char* what;
        glm::vec3 place, facing;
        int side;  // -1 left, 0 middle, 1 right
    };
    const Case cases[] = {{"right", {3, 0, 0}, {0, 0, 1}, 1},
                          {"left", {-3, 0, 0}, {0, 0, 1}, -1},
                          {"ahead", {0, 0, 3}, {0, 0, 1}, 0},
                          {"behind", {0, 0, 3}, {0, 0, -1}, 0},
                          {"ahead, but we turned right", {0, 0, 3}, {1, 0, 0}, -1}};
    for (const auto& [what, place, facing, side] : cases)
    {
        SCOPED_TRACE(what);
        mixer.SetListener({{0, 0, 0}, facing});
        const VoiceId voice = mixer.Play(Level(0.3f, 1), {.place = place, .reach = 20});
        const glm::vec2 near = Hear(0.1f);
        EXPECT_EQ(near.x - near.y > 0.05f, side < 0);
        EXPECT_EQ(near.y - near.x > 0.05f, side > 0);
        EXPECT_GT(std::min(near.x, near.y), 0);

        mixer.SetPlace(voice, place * 3.0f);
        EXPECT_LT(glm::length(Hear(0.1f)), 0.6f * glm::length(near));
        mixer.SetPlace(voice, place * 7.0f);
        EXPECT_EQ(glm::length(Hear(0.1f)), 0);
        mixer.Stop(voice);
        Hear(0.1f);
    }
}

TEST_F(Mixing, GroupsHaveVolumesInDecibels)
{
    mixer.Play(Level(0.5f, 9), {.group = SoundGroup::Music});
    Hear(0.1f);
    mixer.SetDecibels(SoundGroup::Effects, SilentDecibels);
    EXPECT_NEAR(Hear(0.1f).x, 0.5f, 0.001f);
    mixer.SetDecibels(SoundGroup::Music, -20);
    EXPECT_NEAR(Hear(0.1f).x, 0.05f, 0.001f);
    mixer.SetDecibels(SoundGroup::Master, 6);
    EXPECT_NEAR(Hear(0.1f).x, 0.1f, 0.001f);
    mixer.SetDecibels(SoundGroup::Master, SilentDecibels);
    EXPECT_EQ(Hear(0.1f).x, 0);
}

TEST_F(Mixing, PitchChangesTheSpeedAndLoopsGoOn)
{
    const VoiceId fast = mixer.Play(Level(0.1f, 1), {.pitch = 2});
    const VoiceId loop = mixer.Play(Level(0.1f, 0.3f), {.pitch = 0.7f, .loops = true, .fadeIn = 0.2f});
    EXPECT_NEAR(Hear(0.1f).x, 0.15f, 0.001f);  // half faded in
    Hear(0.5f);
    EXPECT_FALSE(mixer.IsPlaying(fast));
    EXPECT_NEAR(Hear(9).x, 0.1f, 0.001f);
    EXPECT_TRUE(mixer.IsPlaying(loop));
}

TEST_F(Mixing, ADinNeitherClipsNorForgetsAnyone)
{
    const SoundRef sound = Level(0.9f, 0.1f);
    std::vector<VoiceId> voices;
    for (int i = 0; i < 3000; ++i)
        voices.push_back(mixer.Play(sound));
    EXPECT_LE(Hear(0.05f).x, 1);
    Hear(0.1f);
    for (const VoiceId voice : voices)
        EXPECT_FALSE(mixer.IsPlaying(voice));
}

/// Without a sound card, as on a build server, the game must not notice.
TEST(SoundCard, MayBeMissing)
{
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "no such driver", SDL_HINT_OVERRIDE);
    Mixer mixer;
    const SoundDevice device(mixer);
    EXPECT_FALSE(device.IsAudible());

    const VoiceId voice = mixer.Play(Level(0.1f, 0.1f));
    for (int wait = 0; wait < 200 && mixer.IsPlaying(voice); ++wait)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_FALSE(mixer.IsPlaying(voice));
}
