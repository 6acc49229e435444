#pragma once
#include <chrono>
#include <functional>
#include <string>
#include <vector>

/// What the program runs on.
namespace Platform
{
inline bool isPhone = false;  // chosen when the program starts

std::string GetVersion();

/// Finds data/ from where the program was started or from where it lies, and makes its folder the current one.
/// Paths that the player has given must be absolute by then. False if there is none.
bool EnterProgramFolder();

/// For saves and settings: where the system keeps such files, unless another one is set.
const std::string& GetUserFolder();
void SetUserFolder(const std::string& folder);

/// Keeps it until the program ends. False if another program has it, which would save over what this one has saved.
bool TakeUserFolder();

void OpenInBrowser(const std::string& address);
bool AskServer(const std::string& address);  // whether it answers within 2 seconds; any thread may wait for that
std::chrono::local_seconds ReadClock();
std::vector<std::string> ReadLanguages();  // that the player knows, the best one first: {"id", "en"}

// Tests put others in their place.
inline std::function<void(const std::string& address)> openAddress = OpenInBrowser;
inline std::function<bool(const std::string& address)> isServerThere = AskServer;
inline std::function<std::chrono::local_seconds()> getLocalTime = ReadClock;
inline std::function<std::vector<std::string>()> getLanguages = ReadLanguages;
}  // namespace Platform
