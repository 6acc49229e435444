/*
 * Writes a text on a thread of its own and finds a whole one again after a crash. Write only
 * leaves the newest text in waiting; the writer thread takes it, puts it on the disk through
 * Replace and rests before the next. Flush hurries that thread and waits for it, and so do Read
 * and the destructor before they go on. The mutex guards what passes between the threads, while
 * LockedFolder keeps other programs out during the renamings.
 */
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
#include <sys/file.h>
#include <unistd.h>

namespace
{
/// The folder of a file, while no other program changes what is stored there.
class LockedFolder
{
public:
    explicit LockedFolder(const std::string& file)
        : opened(open(std::filesystem::path(file).parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC))
    {
        // Waits for whoever holds the folder. Each object opens it anew, so a second one for the
        // same folder in the same thread would wait for ever.
        flock(opened, LOCK_EX);
    }
    LockedFolder(const LockedFolder&) = delete;
    ~LockedFolder()
    {
        if (opened >= 0)  // if not, errno still has the reason
            close(opened);
    }

    /// New names of files last only when their folder is on the disk too.
    void Flush() { fsync(opened); }

private:
    const int opened;
};

bool Exists(const std::string& path)
{
    std::error_code error;
    return std::filesystem::exists(path, error);
}

/// Nothing if it cannot be read, as a folder cannot.
std::optional<std::string> TextOf(const std::string& path)
{
    std::error_code error;
    const auto size = std::filesystem::file_size(path, error);
    if (error)
        return {};
    std::string text(size, '\0');
    if (!std::ifstream(path, std::ios::binary).read(text.data(), text.size()))
        return {};
    return text;
}

std::optional<std::string> WholeTextOf(const std::string& path)
{
    std::optional<std::string> text = TextOf(path);
    return text && IsRecord(*text) ? text : std::nullopt;
}

bool Rename(const std::string& from, const std::string& to) { return std::rename(from.c_str(), to.c_str()) == 0; }

/// Where to keep what the file has held: a new name, or that of an equal one, for some program may bring it back again.
std::string FindNameAside(const std::string& path, const std::optional<std::string>& text)
{
    std::string newPath;
    // With .damaged-1 taken by another text and .damaged-2 by an equal one, the second name is
    // used again. An unreadable file has no text to compare and gets the first free name.
    for (int number = 1; newPath.empty() || (Exists(newPath) && !(text && TextOf(newPath) == text)); ++number)
        newPath = fmt::format("{}.damaged-{}", path, number);
    return newPath;
}

std::string SetAside(const std::string& path)
{
    const std::string newPath = FindNameAside(path, TextOf(path));
    return Rename(path, newPath) ? newPath : path;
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

bool Replace(const std::string& path, const std::string& text)
{
    std::error_code error;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
    LockedFolder folder(path);
    if (!WriteWhole(path + ".new", text))
        return false;
    // From here until the next renaming nothing bears the real name. If the program ends there,
    // Read completes the step from the .new file, which is whole by now.
    Rename(path, path + ".last");  // there may be none yet
    if (!Rename(path + ".new", path))
        return false;
    folder.Flush();
    return true;
}
}  // namespace

// The thread starts at once, which needs writer to be the last member: all that it uses exists by
// then.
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
    // Before the folder is locked: the writer needs that lock too, and both would wait for each
    // other.
    Flush();
    const LockedFolder folder(path);
    if (!Exists(path) && WholeTextOf(path + ".new"))  // the program was killed between the two renamings
        Rename(path + ".new", path);

    std::optional<std::string> found;
    damaged.clear();
    for (const std::string& file : {path, path + ".last"})
        if (!found && Exists(file))
        {
            found = WholeTextOf(file);
            // Left in its place, a damaged file would become .last at the next write and replace
            // the good one.
            if (!found)
                damaged += (damaged.empty() ? "" : " and ") + SetAside(file);
        }
    if (!damaged.empty())
        LogWarning("{} is damaged and kept as {}; {}", path, damaged,
                   found ? "the one before it counts" : "there is no other one");
    return found.value_or("");
}

std::string StoredFile::KeepAside(const std::string& text)
{
    const LockedFolder folder(path);
    const std::string newPath = FindNameAside(path, text);
    WriteWhole(newPath, text);
    return newPath;
}

void StoredFile::Write(std::string text)
{
    std::optional<std::string> newest(std::move(text));
    {
        const std::lock_guard lock(mutex);
        // Of two texts that come while the writer rests, only the second reaches the disk.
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

bool StoredFile::HasFailed()
{
    const std::lock_guard lock(mutex);
    return hasFailed;
}

void StoredFile::WriteWhenAsked()
{
    constexpr std::chrono::milliseconds rest(200);  // a slider that is dragged changes its value in each frame
    std::unique_lock lock(mutex);
    while (true)
    {
        change.wait(lock, [this] { return waiting || isClosing; });
        if (isClosing)
            return;
        std::string text = std::move(*waiting);
        // A text moved out leaves the optional filled, so it must be emptied.
        waiting.reset();
        isWriting = true;

        // Disk work goes on without the mutex, so Write need not wait for it.
        lock.unlock();
        const bool isWritten = Replace(path, text);
        if (!isWritten && !hasFailed)
            LogError("{} cannot be written, which is tried again: {}", path, std::strerror(errno));
        lock.lock();

        hasFailed = !isWritten;
        isWriting = false;
        // A newer text keeps a Flush waiting for one more round, but a failure releases it.
        if (!isWritten || !waiting)
            isHurried = false;
        // The failed text goes back for another try, unless a newer one has come in.
        if (!isWritten && !waiting)
            waiting = std::move(text);
        change.notify_all();
        change.wait_for(lock, rest, [this] { return isHurried || isClosing; });
    }
}
