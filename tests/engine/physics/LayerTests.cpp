/*
 * Checks that the table of which layers meet is symmetric over 32 layers, and one known pair.
 */
#include "engine/physics/Layers.h"

#include <gtest/gtest.h>

TEST(Layers, MeetEachOther)
{
    for (int first = 0; first < 32; ++first)
        for (int second = 0; second < 32; ++second)
            EXPECT_EQ(GetLayer(first).meets.Has(second), GetLayer(second).meets.Has(first)) << first << ' ' << second;
    EXPECT_TRUE(GetLayer(10).meets.Has(12));
}
