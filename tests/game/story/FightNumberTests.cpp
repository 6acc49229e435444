/*
 * Reads fight numbers from JSON, where a pair holds the value for everywhere else and then the one
 * for phones.
 */
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/story/fights/FightNumber.h"
#include "tests/GameTest.h"

namespace
{
using FightNumbers = GameTest;

TEST_F(FightNumbers, CanBeOthersOnPhones)
{
    FightNumber everywhere, different, copy;
    FromJson(everywhere, "3");
    FromJson(different, "[3, 2.5]");
    // Copying by description must carry the phone value along, which shows only after the platform
    // changes.
    DescribedCopy(&copy, &different, DescribeAs<FightNumber>);
    EXPECT_EQ(everywhere, 3);
    EXPECT_EQ(copy, 3);
    Platform::isPhone = true;
    EXPECT_EQ(everywhere, 3);
    EXPECT_EQ(copy, 2.5f);
}
}  // namespace
