/*
 * Walks through every test that googletest has registered and expects the suite's name to begin
 * with the name of its source file.
 */
#include <gtest/gtest.h>

#include <filesystem>

/// So ./test -R Garden runs all that GardenTests.cpp holds.
TEST(Suites, BeginLikeTheirFiles)
{
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i)
    {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        for (int j = 0; j < suite.total_test_count(); ++j)
        {
            const std::string file = std::filesystem::path(suite.GetTestInfo(j)->file()).stem();
            // Without "Tests" in it, the whole file name counts, as rfind then gives npos.
            const std::string beginning = file.substr(0, file.rfind("Tests"));
            EXPECT_TRUE(std::string(suite.name()).starts_with(beginning)) << suite.name() << " is in " << file;
        }
    }
}
