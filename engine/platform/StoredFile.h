#pragma once
#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

/// JSON that is kept for the player, such as a save. It is written in the background, and the last good file stays
/// beside it: killed at any moment, the program finds a whole text that lacks at most the last second.
class StoredFile
{
public:
    explicit StoredFile(std::string path);
    ~StoredFile();  // when all is written

    /// Empty if there is none. A damaged file gets another name, so that nothing overwrites it.
    std::string Read();

    /// For a whole text of which not everything could be used: what is written next will lack that.
    std::string KeepCopy();  // returns its name

    void Write(std::string text);
    void Flush();  // waits until all is written, or cannot be

private:
    void WriteWhenAsked();

    const std::string path;
    std::mutex mutex;  // guards all below
    std::condition_variable change;
    std::optional<std::string> waiting;
    bool isWriting = false;
    bool isHurried = false;
    bool isClosing = false;
    std::thread writer;
};
