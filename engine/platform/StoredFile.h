#pragma once
#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

/// A JSON record that is kept for the player, such as a save. It is written in the background, and the last good file
/// stays beside it: killed at any moment, the program finds a whole text that lacks at most the last second.
class StoredFile
{
public:
    explicit StoredFile(std::string path);
    ~StoredFile();  // when all is written

    /// Empty if there is none. A damaged file gets another name, so that nothing overwrites it.
    std::string Read();
    const std::string& GetDamaged() const { return damaged; }  // the new names of what was damaged then

    /// For a text that was read, but could not be used as a whole: what is written next will lack the rest.
    std::string KeepAside(const std::string& text);  // returns the name of its file

    void Write(std::string text);
    void Flush();      // waits until all is written, or cannot be
    bool HasFailed();  // the last text cannot be written, which is tried again

private:
    void WriteWhenAsked();

    const std::string path;
    std::string damaged;
    std::mutex mutex;  // guards all below
    std::condition_variable change;
    std::optional<std::string> waiting;
    bool isWriting = false;
    bool isHurried = false;
    bool isClosing = false;
    bool hasFailed = false;
    std::thread writer;
};
