/*
 * Hands lists of words to ReadOptions and checks either the values read or the message left in
 * fault, which is empty if nothing is wrong.
 */
#include "game/Options.h"

#include <gtest/gtest.h>

TEST(Options, AreReadOrSayWhatIsWrong)
{
    const Options options = ReadOptions({"--scene", "School", "--seed", "7", "--phone", "--cheats", "--picture",
                                         "yard.png", "--view", "0,1.4,-3,0,0.5,0"});
    EXPECT_EQ(options.fault, "");
    EXPECT_EQ(options.scene, "School");
    EXPECT_EQ(options.seed, 7u);
    EXPECT_TRUE(options.isPhone);
    EXPECT_TRUE(options.hasCheats);
    EXPECT_FALSE(ReadOptions({}).hasCheats);
    // Nobody asked for a number of frames, so this is the default.
    EXPECT_EQ(options.frames, 1);
    EXPECT_EQ(options.eye, glm::vec3(0, 1.4f, -3));
    EXPECT_EQ(options.target, glm::vec3(0, 0.5f, 0));

    // A mistake comes back as text that repeats the offending word. The last seed is a whole
    // number above 0 but doesn't fit into 32 bits, and it gets the same message as no number at
    // all.
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {{"--sceen", "School"}, "unknown option --sceen"},
        {{"School"}, "unknown option School"},
        {{"--scene"}, "--scene needs a value"},
        {{"--frames", "ten"}, "--frames needs a whole number above 0, not ten"},
        {{"--frames", "-3"}, "--frames needs a whole number above 0, not -3"},
        {{"--view", "0,1,2"}, "--view needs two places such as 0,1.4,3,0,0.5,0, not 0,1,2"},
        {{"--seed", "99999999999"}, "--seed needs a whole number above 0, not 99999999999"},
    };
    for (const auto& [words, fault] : cases)
        EXPECT_EQ(ReadOptions(words).fault, fault);
}
