/*
 * Checks that both ends of a range lose their fractions towards zero and that the upper one is
 * then left out, so -1.5 to 1.5 gives -1 or 0.
 */
#include "game/core/RangeRandom.h"

#include <gtest/gtest.h>

#include <set>

TEST(RangeRandom, LeavesOutTheUpperWholeNumberAndAllFractions)
{
    const std::pair<glm::vec2, std::set<int>> cases[] = {{{2.9f, 5.9f}, {2, 3, 4}}, {{-1.5f, 1.5f}, {-1, 0}}};
    for (const auto& [range, numbers] : cases)
    {
        std::set<int> drawn;
        // With two or three numbers to choose from, a hundred draws almost surely hit each.
        for (int i = 0; i < 100; ++i)
            drawn.insert(RangeRandom::RandomInt(range));
        EXPECT_EQ(drawn, numbers);
    }
}
