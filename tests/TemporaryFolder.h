#pragma once
#include <filesystem>
#include <fmt/format.h>
#include <unistd.h>

/// The name of a folder that nobody else has. Whatever is put there goes with this.
struct TemporaryFolder
{
    TemporaryFolder()
    {
        static int number = 0;
        path = std::filesystem::temp_directory_path() / fmt::format("brelline-{}-{}", getpid(), ++number);
        std::filesystem::remove_all(path);  // a test that crashed may have left it
        std::filesystem::create_directories(path);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(path); }

    std::string path;
};
