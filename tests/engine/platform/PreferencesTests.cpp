/*
 * Checks that preferences outlast a run, that a value of the wrong kind costs only itself, and
 * that the user folder can be taken once.
 */
#include "engine/platform/Preferences.h"

#include "engine/base/Log.h"
#include "tests/GameTest.h"

#include <fstream>

namespace
{
class PreferencesTest : public GameTest
{
};

TEST_F(PreferencesTest, OutliveTheRun)
{
    EXPECT_FALSE(Preferences::Has("rebinds"));
    Preferences::SetText("rebinds", "\"W\"\n");
    // Close to the lowest int, and with more digits than a float could keep.
    Preferences::SetNumber("volume", -2'000'000'001);
    Loop::EndRun();
    EXPECT_EQ(Preferences::GetText("rebinds"), "\"W\"\n");
    EXPECT_EQ(Preferences::GetNumber("volume"), -2'000'000'001);
    EXPECT_EQ(Preferences::GetNumber("language"), 0);
}

TEST_F(PreferencesTest, OfTheWrongKindAreLeftOutOneByOne)
{
    std::filesystem::create_directory(userFolder.path);
    // Values must be texts, even numbers. The list is none, and 1e999 is more than a double can
    // hold, so b and e are left out together in one line of the log.
    std::ofstream(userFolder.path + "/preferences.json")
        << R"({"a": "1", "b": [2], "c": "loud", "d": "4", "e": 1e999})";
    const LogCatcher log;
    EXPECT_EQ(Preferences::GetNumber("a"), 1);
    EXPECT_EQ(log.lines, std::vector<std::string>{"preferences.json: left out is what must be a text: b, e"});
    EXPECT_FALSE(Preferences::Has("b"));
    // A text that is no number reads as 0, like one that is absent.
    EXPECT_EQ(Preferences::GetNumber("c"), 0);
    EXPECT_EQ(Preferences::GetNumber("d"), 4);
}

TEST_F(PreferencesTest, BelongToOneProgramAtATime)
{
    EXPECT_TRUE(Platform::TakeUserFolder());
    EXPECT_FALSE(Platform::TakeUserFolder());
}
}  // namespace
