/*
 * Checks that a stored file survives kills, damage, rival writers and obstacles in its folder. The
 * harder tests start a second process that saves without end, kill it at a random moment and read
 * what it has left. Others lay out files by hand under the names that are used while saving: the
 * path itself and the same with .new, .last or .damaged and a number. A LogCatcher shows whether
 * trouble was reported, and no more often than it should be.
 */
#include "engine/platform/StoredFile.h"

#include "engine/base/Chance.h"
#include "engine/base/Log.h"
#include "engine/data/DataNode.h"
#include "tests/TemporaryFolder.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>

namespace
{
using namespace std::chrono_literals;

// Milliseconds on a clock that is never set back and that both processes read alike, so a time
// written by the child can be compared here.
long Now()
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now().time_since_epoch())
        .count();
}

TEST(StoredFile, IsEmptyWhereTheSystemLetsNobodyLook)
{
    const TemporaryFolder folder;
    std::filesystem::create_directories(folder.path);
    // Looking behind this link ends in an error of the system rather than in a plain "not found",
    // and that must read as empty too.
    std::filesystem::create_symlink("maze", folder.path + "/maze");  // leads to itself
    StoredFile file(folder.path + "/maze/save.json");
    EXPECT_EQ(file.Read(), "");
}

/// Seen by a program and its children.
class SharedNumber
{
public:
    SharedNumber() = default;
    // A copy would unmap the same memory a second time.
    SharedNumber(const SharedNumber&) = delete;
    ~SharedNumber() { munmap(place, sizeof *place); }
    std::atomic<long>& operator*() const { return *place; }

private:
    // Ordinary memory is copied when a process forks, so the parent would not see what the child
    // writes. These pages stay common to both, and they begin as zero.
    std::atomic<long>* const place = static_cast<std::atomic<long>*>(
        mmap(nullptr, sizeof *place, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

/// A program that saves a long game again and again.
class SavingProgram
{
public:
    explicit SavingProgram(const std::string& path, bool isCareful = false)
        : path(path), isCareful(isCareful), process(fork())
    {
        // The child never returns from the constructor, so it cannot go on with the tests of its
        // parent.
        if (process == 0)
            SaveForEver();
    }

    struct Found
    {
        bool isWhole;
        long time;
        long age;  // when it was killed
    };
    Found Kill()
    {
        // This signal cannot be caught, so the program gets no chance to finish its file.
        kill(process, SIGKILL);
        const long killed = Now();
        // Waits until the process is really gone, as it might otherwise still write while the file
        // is read.
        waitpid(process, nullptr, 0);
        const DataNode found = DataNode::FromText(StoredFile(path).Read(), path);
        const long time = std::atol(found["time"].Text().c_str());
        return {found["story"].Text() == story, time, killed - time};
    }

    long GetFlushed() const { return *flushed; }

private:
    [[noreturn]] void SaveForEver()
    {
        StoredFile file(path);
        while (true)
        {
            const long time = Now();
            file.Write(fmt::format(R"({{"time": "{}", "story": "{}"}})", time, story));
            // About one write in ten is flushed. Its time is noted only after Flush has returned,
            // so the parent knows that the file must hold at least this one.
            if (isCareful && Chance::Whole(0, 10) == 0)
            {
                file.Flush();
                *flushed = time;
            }
        }
    }

    // Long enough that a kill can fall into the middle of writing it.
    const std::string story = std::string(100'000, 's');
    const std::string path;
    const bool isCareful;
    const SharedNumber flushed;
    // Must stay the last field: fields are made in this order, and the child that begins with fork
    // needs all the others ready.
    const pid_t process;
};

TEST(StoredFile, IsWholeWheneverTheProgramIsKilled)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    const LogCatcher log;
    long newest = 0;
    for (int kills = 0; kills < 100; ++kills)
    {
        SCOPED_TRACE(kills);
        SavingProgram program(path, /*isCareful*/ true);
        // Only the first round has to wait here, until there is anything that could be read.
        while (!std::filesystem::exists(path) && !std::filesystem::exists(path + ".last"))
            std::this_thread::sleep_for(1ms);
        // Microseconds: up to 20 ms, and in every tenth round up to 250 ms, so that kills fall
        // both early and late.
        std::this_thread::sleep_for(Chance::Whole(0, kills % 10 == 0 ? 250'000 : 20'000) * 1us);
        const auto found = program.Kill();
        ASSERT_TRUE(found.isWhole);
        // Neither what was flushed nor what an earlier round has found may be lost. Later times
        // are fine.
        ASSERT_GE(found.time, std::max(newest, program.GetFlushed()));
        newest = found.time;
    }
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST(StoredFile, LacksAtMostTheLastSecond)
{
    const TemporaryFolder folder;
    SavingProgram program(folder.path + "/save.json");
    // This program never flushes, so the file must have been written by itself at least once
    // within the last second.
    std::this_thread::sleep_for(1200ms);
    EXPECT_LE(program.Kill().age, 1000);
}

TEST(StoredFile, MayBeWrittenByTwoProgramsAtOnce)
{
    const TemporaryFolder folder;
    const LogCatcher log;
    const std::string text = R"({"story": ")" + std::string(100'000, 's') + R"("})";
    // Each thread has a StoredFile of its own, as two programs would. Both write the same text, so
    // whatever is read must be equal to it.
    const auto save = [&]
    {
        StoredFile file(folder.path + "/save.json");
        for (int writes = 0; writes < 50; ++writes)
        {
            file.Write(text);
            EXPECT_TRUE(file.Read() == text);
        }
    };
    std::thread other(save);
    save();
    other.join();
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST(StoredFile, IsFoundUnderTheNameThatAKillHasLeftItWith)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    const LogCatcher log;
    std::ofstream(path + ".last") << R"({"money": 5})";
    std::ofstream(path + ".new") << R"({"mon)";
    // The new file was cut off while being written, so the last whole one counts.
    EXPECT_EQ(StoredFile(path).Read(), R"({"money": 5})");

    std::ofstream(path + ".new") << R"({"money": 12})";
    EXPECT_EQ(StoredFile(path).Read(), R"({"money": 12})");
    std::ofstream(path + ".new") << R"({"mon)";  // killed again
    // The first reading must have kept the 12 under another name, because the file it came from
    // has just been overwritten.
    EXPECT_EQ(StoredFile(path).Read(), R"({"money": 12})");
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

TEST(StoredFile, IsSetAsideWhenDamaged)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    const std::string older = R"({"money": 5})";
    const std::string newer = R"({"money": 12, "items": ["chair"]})";

    // The last one is valid JSON, but a list instead of an object.
    std::vector<std::string> damaged = {"\x89PNG\r\n\x1A\n picture", std::string(50, '\0'), "[12]"};
    // Every beginning of the text, from the empty one to the one that lacks only its final brace.
    for (std::size_t length = 0; length < newer.size(); ++length)
        damaged.push_back(newer.substr(0, length));
    StoredFile file(path);
    file.Write(older);
    // The older text has to be on the disk before the newer one, as it is what remains when the
    // newer is damaged.
    file.Flush();
    file.Write(newer);
    EXPECT_EQ(file.Read(), newer);
    for (int round = 0; round < 2; ++round)  // a file that comes back is not kept twice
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
    // Two rounds leave one copy for each text, so the numbers end at the size of the list.
    EXPECT_TRUE(std::filesystem::exists(fmt::format("{}.damaged-{}", path, damaged.size())));
    EXPECT_FALSE(std::filesystem::exists(fmt::format("{}.damaged-{}", path, damaged.size() + 1)));
}

TEST(StoredFile, MakesRoomWhereAFolderHasItsName)
{
    const TemporaryFolder folder;
    const std::string path = folder.path + "/save.json";
    std::filesystem::create_directories(path + "/photos");
    std::filesystem::create_directories(path + ".last");
    const LogCatcher log;
    StoredFile file(path);
    EXPECT_EQ(file.Read(), "");
    EXPECT_EQ(log.lines.size(), 1);
    file.Write("{}");
    EXPECT_EQ(file.Read(), "{}");
    // The folder is moved aside with all it contains, not deleted.
    EXPECT_TRUE(std::filesystem::exists(path + ".damaged-1/photos"));
}

TEST(StoredFile, IsWrittenAsSoonAsThatIsPossible)
{
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder.path);
    // A file stands where the folder is needed, so every try to write must fail.
    std::ofstream(folder.path + "/saves") << "in the way";
    StoredFile file(folder.path + "/saves/save.json");
    {
        const LogCatcher log;
        file.Write("{}");
        file.Flush();
        file.Flush();
        // Two tries to flush have failed, but one line is enough.
        EXPECT_EQ(log.lines.size(), 1);
        EXPECT_TRUE(file.HasFailed());
    }
    std::filesystem::remove(folder.path + "/saves");
    // The text has waited in memory. With the way free, it is there and the failure is over.
    EXPECT_EQ(file.Read(), "{}");
    EXPECT_FALSE(file.HasFailed());
}
}  // namespace
