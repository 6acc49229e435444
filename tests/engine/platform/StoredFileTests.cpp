#include "engine/platform/StoredFile.h"

#include "engine/base/Chance.h"
#include "engine/base/Log.h"
#include "engine/data/DataNode.h"
#include "tests/TemporaryFolder.h"

#include <chrono>
#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/wait.h>

namespace
{
using namespace std::chrono_literals;

long Now()
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

TEST(StoredFile, IsEmptyWhereTheSystemLetsNobodyLook)
{
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder.path);
    std::filesystem::create_symlink("maze", folder.path + "/maze");  // leads to itself
    StoredFile file(folder.path + "/maze/save.json");
    EXPECT_EQ(file.Read(), "");
}

/// A program that saves a long game again and again.
class SavingProgram
{
public:
    explicit SavingProgram(const std::string& path) : path(path), process(fork())
    {
        if (process == 0)
            SaveForEver();
    }

    struct Found
    {
        bool isWhole;
        long age;  // when it was killed
    };
    Found Kill()
    {
        kill(process, SIGKILL);
        const long killed = Now();
        waitpid(process, nullptr, 0);
        const DataNode found = DataNode::FromText(StoredFile(path).Read(), path);
        return {found["story"].Text() == story, killed - std::atol(found["time"].Text().c_str())};
    }

private:
    [[noreturn]] void SaveForEver()
    {
        StoredFile file(path);
        while (true)
        {
            file.Write(fmt::format(R"({{"time": "{}", "story": "{}"}})", Now(), story));
            std::this_thread::sleep_for(1ms);
        }
    }

    const std::string story = std::string(100'000, 's');
    const std::string path;
    const pid_t process;
};

TEST(StoredFile, IsWholeWheneverTheProgramIsKilled)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    const LogCatcher log;
    for (int kills = 0; kills < 100; ++kills)
    {
        SavingProgram program(path);
        while (!std::filesystem::exists(path) && !std::filesystem::exists(path + ".last"))
            std::this_thread::sleep_for(1ms);
        std::this_thread::sleep_for(Chance::Whole(0, kills % 10 == 0 ? 250'000 : 20'000) * 1us);
        ASSERT_TRUE(program.Kill().isWhole) << kills;
    }
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST(StoredFile, LacksAtMostTheLastSecond)
{
    const TemporaryFolder folder;
    SavingProgram program(folder.path + "/save.json");
    std::this_thread::sleep_for(1200ms);
    EXPECT_LE(program.Kill().age, 1000);
}

TEST(StoredFile, IsSetAsideWhenDamaged)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    const std::string older = R"({"money": 5})";
    const std::string newer = R"({"money": 12, "items": ["chair"]})";

    std::vector<std::string> damaged = {"\x89PNG\r\n\x1A\n picture", std::string(50, '\0')};
    for (std::size_t length = 0; length < newer.size(); ++length)
        damaged.push_back(newer.substr(0, length));
    StoredFile file(path);
    file.Write(older);
    file.Flush();
    file.Write(newer);
    EXPECT_EQ(file.Read(), newer);
    for (const std::string& text : damaged)
    {
        const LogCatcher log;
        std::ofstream(path, std::ios::binary) << text;
        EXPECT_EQ(file.Read(), older) << text;
        EXPECT_EQ(log.lines.size(), 1);
    }
    file.Write(newer);
    EXPECT_EQ(file.Read(), newer);
    EXPECT_EQ(std::filesystem::file_size(path + ".damaged-1"), damaged[0].size());
    EXPECT_TRUE(std::filesystem::exists(fmt::format("{}.damaged-{}", path, damaged.size())));
}

TEST(StoredFile, IsWrittenAsSoonAsThatIsPossible)
{
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder.path);
    std::ofstream(folder.path + "/saves") << "in the way";
    StoredFile file(folder.path + "/saves/save.json");
    {
        const LogCatcher log;
        file.Write("{}");
        file.Flush();
        file.Flush();
        EXPECT_EQ(log.lines.size(), 1);
    }
    std::filesystem::remove(folder.path + "/saves");
    EXPECT_EQ(file.Read(), "{}");
}
}  // namespace
