/*
 * Follows a MusicPlayer through changes of tune, rendering the mixer by hand. Tunes are made in
 * the background, so the test sleeps and calls Update until Heard gives the new name; until then
 * the old tune must go on.
 */
#include "engine/audio/music/MusicPlayer.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

TEST(MusicPlayer, ChangesTheTuneWithoutASilenceAndWithoutWaiting)
{
    Mixer mixer;
    MusicPlayer music(mixer, "/usr/share/sounds/sf2/TimGM6mb.sf2");
    music.Fill("data/sound");

    const auto loudestOf = [&](float seconds)
    {
        std::vector<float> stereo(2 * static_cast<size_t>(seconds * SampleRate));
        mixer.Render(stereo.data(), static_cast<int>(stereo.size() / 2));
        return *std::max_element(stereo.begin(), stereo.end());
    };
    const auto playUntilHeard = [&](const std::string& tune)
    {
        music.Play(tune, 0.5f);
        // Waits for at least 100 s in steps of 10 ms before giving up.
        for (int frame = 0; frame < 10000 && music.Heard() != tune; ++frame)
        {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            music.Update();
        }
        EXPECT_EQ(music.Heard(), tune);
    };

    playUntilHeard("bgmwin");
    EXPECT_GT(loudestOf(1), 0.02f);
    music.Play("no such tune");
    EXPECT_EQ(music.Heard(), "bgmwin");

    music.Play("Fight Theme");
    EXPECT_EQ(music.Heard(), "bgmwin");  // the orchestra is still busy
    EXPECT_GT(loudestOf(1), 0.02f);
    playUntilHeard("Fight Theme");
    EXPECT_GT(loudestOf(1), 0.02f);

    music.Play("", 0.5f);
    // Renders past the fade of 0.5 s, so that what follows must be silent.
    loudestOf(0.6f);
    EXPECT_EQ(loudestOf(0.1f), 0);
}
