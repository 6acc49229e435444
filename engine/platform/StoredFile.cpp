#include "engine/platform/StoredFile.h"

#include "engine/base/Log.h"
#include "engine/data/Describe.h"

#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unistd.h>

namespace
{
std::string TextOf(const std::string& path)
{
    std::ostringstream text;
    text << std::ifstream(path, std::ios::binary).rdbuf();
    return text.str();
}

void SetAside(const std::string& path)
{
    std::string newPath;
    for (int number = 1; newPath.empty() || std::filesystem::exists(newPath); ++number)
        newPath = fmt::format("{}.damaged-{}", path, number);
    std::rename(path.c_str(), newPath.c_str());
    LogWarning("{} is damaged: it is kept as {}, and the one before it counts", path, newPath);
}

/// True when it is on the disk.
bool WriteWhole(const std::string& path, const std::string& text)
{
    std::FILE* const file = std::fopen(path.c_str(), "wb");
    if (!file)
        return false;
    const bool isWritten = std::fwrite(text.data(), 1, text.size(), file) == text.size() && std::fflush(file) == 0
                           && fsync(fileno(file)) == 0;
    return std::fclose(file) == 0 && isWritten;
}

bool Rename(const std::string& from, const std::string& to) { return std::rename(from.c_str(), to.c_str()) == 0; }

bool Replace(const std::string& path, const std::string& text)
{
    std::error_code error;
    const std::filesystem::path folder = std::filesystem::path(path).parent_path();
    std::filesystem::create_directories(folder, error);
    if (!WriteWhole(path + ".new", text))
        return false;
    Rename(path, path + ".last");  // there may be none yet
    if (!Rename(path + ".new", path))
        return false;

    // the new names last only when the folder is on the disk too
    const int opened = open(folder.c_str(), O_RDONLY | O_DIRECTORY);
    const bool isFlushed = opened >= 0 && fsync(opened) == 0;
    close(opened);
    return isFlushed;
}
}  // namespace

StoredFile::StoredFile(std::string path) : path(std::move(path)), writer([this] { WriteWhenAsked(); }) {}

StoredFile::~StoredFile()
{
    Flush();
    {
        const std::lock_guard lock(mutex);
        isClosing = true;
    }
    change.notify_all();
    writer.join();
}

std::string StoredFile::Read()
{
    Flush();
    std::error_code error;
    for (const std::string& file : {path, path + ".last"})
        if (std::filesystem::exists(file, error))
        {
            if (const std::string text = TextOf(file); IsJson(text))
                return text;
            SetAside(file);
        }
    return "";
}

void StoredFile::Write(std::string text)
{
    std::optional<std::string> newest(std::move(text));
    {
        const std::lock_guard lock(mutex);
        waiting.swap(newest);
    }
    change.notify_all();
}

void StoredFile::Flush()
{
    std::unique_lock lock(mutex);
    isHurried = waiting || isWriting;
    change.notify_all();
    change.wait(lock, [this] { return !isHurried; });
}

void StoredFile::WriteWhenAsked()
{
    constexpr std::chrono::milliseconds rest(200);  // a slider that is dragged changes its value in each frame
    bool hasFailed = false;
    std::unique_lock lock(mutex);
    while (true)
    {
        change.wait(lock, [this] { return waiting || isClosing; });
        if (isClosing)
            return;
        std::string text = std::move(*waiting);
        waiting.reset();
        isWriting = true;

        lock.unlock();
        const bool isWritten = Replace(path, text);
        if (!isWritten && !hasFailed)
            LogError("{} cannot be written, which is tried again: {}", path, std::strerror(errno));
        hasFailed = !isWritten;
        lock.lock();

        isWriting = false;
        if (!isWritten || !waiting)
            isHurried = false;
        if (!isWritten && !waiting)
            waiting = std::move(text);
        change.notify_all();
        change.wait_for(lock, rest, [this] { return isHurried || isClosing; });
    }
}
