/*
 * Sets a respect, adds a change and checks the result for students and teachers alike; SetRespect
 * starts each case anew, so one manager serves them all.
 */
#include "game/canteen/RespectManager.h"

#include "tests/GameTest.h"

namespace
{
using Respect = GameTest;

TEST_F(Respect, IsHardToLoseAndStaysWithinItsBounds)
{
    // Gains count three times and losses once: 50 + 3 * 10 = 80, but 61 - 1 = 60. Results stay
    // within 0 and 100, and respect is high just above 60, not at it.
    const struct
    {
        float before, change, after;
        bool isHigh;
    } cases[] = {{50, 10, 80, true},        {90, 40, 100, true}, {60, 0, 60, false},
                 {60, 0.01f, 60.03f, true}, {61, -1, 60, false}, {0.005f, -0.01f, 0, false}};
    RespectManager& respect = *World::AddObject("Respect")->AddComponent<RespectManager>();
    for (const auto& [before, change, after, isHigh] : cases)
        for (const RespectType type : {RespectType::Student, RespectType::Teacher})
        {
            SCOPED_TRACE(testing::Message() << before << " + " << change);
            respect.SetRespect(type, before);
            respect.AddRespect(type, change);
            EXPECT_FLOAT_EQ(respect.GetRespect(type), after);
            EXPECT_EQ(respect.IsHighRespect(type), isHigh);
        }
}
}  // namespace
