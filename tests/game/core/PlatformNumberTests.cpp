/*
 * Checks a number that may have one value on computers and another on phones. The choice is made
 * at each reading, so it follows Platform::isPhone even after loading and copying.
 */
#include "engine/platform/Platform.h"
#include "engine/scene/Describe.h"
#include "game/core/PlatformNumber.h"
#include "tests/GameTest.h"

namespace
{
using PlatformNumbers = GameTest;

TEST_F(PlatformNumbers, CanBeOthersOnPhones)
{
    PlatformNumber everywhere, different, copy;
    FromJson(everywhere, "3");
    FromJson(different, R"({"pc": 3, "phone": 2.5})");
    DescribedCopy(&copy, &different, DescribeAs<PlatformNumber>);
    EXPECT_EQ(everywhere, 3);
    EXPECT_EQ(copy, 3);
    Platform::isPhone = true;
    EXPECT_EQ(everywhere, 3);
    EXPECT_EQ(copy, 2.5f);
}
}  // namespace
