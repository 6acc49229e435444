/*
 * Checks the texts that show the frame rate and the use of memory. The counter is fed with frames
 * by hand or by the running game, and the memory text is made from given numbers of bytes.
 */
#include "engine/platform/MemoryUse.h"
#include "game/core/cheats/FPSCounter.h"
#include "game/core/cheats/MemoryStatsScript.h"
#include "tests/GameTest.h"

namespace
{
using Figures = GameTest;

TEST_F(Figures, CountWholeFramesTwiceASecond)
{
    // The text changes with the frame after the one that fills half a second: 24 frames of 0.021 s
    // make 0.504 s, so the 25th shows it. The rate is cut, not rounded: 1 / 0.021 = 47.6 becomes
    // 47.
    const struct
    {
        float frameSeconds;
        int framesUntilShown;
        const char* text;
    } cases[] = {{0.025f, 21, "40 FPS"}, {0.021f, 25, "47 FPS"}, {1 / 60.0f, 31, "59 FPS"}};
    for (const auto& [frameSeconds, framesUntilShown, text] : cases)
    {
        SCOPED_TRACE(text);
        auto& counter = *World::Instantiate(*World::GetTemplate("Cheats"))->GetComponentInChildren<FPSCounter>();
        for (int frame = 1; frame < framesUntilShown; ++frame)
            counter.Count(frameSeconds);
        EXPECT_EQ(counter.text, "0 FPS");
        counter.Count(frameSeconds);
        EXPECT_EQ(counter.text, text);
    }
}

TEST_F(Figures, CountFramesWhileTimeStandsStill)
{
    const SceneObject* const cheats = World::Instantiate(*World::GetTemplate("Cheats"));
    Time::scale = 0;
    Play(2);
    // Play advances in frames of 0.02 s, and the counter has to go by real time, as the scaled
    // time is 0.
    EXPECT_EQ(cheats->GetComponentInChildren<FPSCounter>()->text, "50 FPS");
}

TEST_F(Figures, CountWholeMegabytesOfMemory)
{
    constexpr std::size_t megabyte = 1 << 20;
    EXPECT_EQ(MemoryStatsScript::GetStatsText({{megabyte - 1, 3 * megabyte, 4 * megabyte}, 2 * megabyte, megabyte}),
              "Total Used Memory: 0 MB\nTotal Reserved Memory: 3 MB\n\nGfx Used Memory: 2 MB\n\n"
              "Audio Used Memory: 1 MB\n\nSystem Used Memory: 4 MB");

    const MemoryUse before = MemoryUse::Read();
    // Filling the vector with ones makes the system really hand out its pages.
    const std::vector<char> more(64 * megabyte, 1);
    EXPECT_GE(MemoryUse::Read().system, before.system + more.size() / 2);  // the system counts roughly
}
}  // namespace
