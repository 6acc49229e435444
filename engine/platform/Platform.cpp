/*
 * Asks the system and SDL for what the program needs around it: its data, a folder to write in,
 * the clock and the languages. The user folder is shared state, found at the first request and
 * then kept, so another one should be set before anything asks for it.
 */
#include "engine/platform/Platform.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <cerrno>
#include <ctime>
#include <fcntl.h>
#include <filesystem>
#include <memory>
#include <sys/file.h>
#include <thread>

namespace files = std::filesystem;

using SdlText = std::unique_ptr<char, decltype(&SDL_free)>;

static std::string userFolder;

std::string Platform::GetVersion() { return PROGRAM_VERSION; }

bool Platform::EnterProgramFolder()
{
    std::error_code error;
    const SdlText programFolder(SDL_GetBasePath(), SDL_free);
    // Each start is climbed towards the root, which is not searched itself: from /a/b the folders
    // /a/b and /a are tried.
    for (files::path folder : {files::current_path(error), files::path(programFolder ? programFolder.get() : "")})
        for (; folder.has_relative_path(); folder = folder.parent_path())
            if (files::is_regular_file(folder / "data/input.json", error))
            {
                files::current_path(folder, error);
                return !error;
            }
    LogError("The folder data/ is missing, which belongs beside the program");
    return false;
}

const std::string& Platform::GetUserFolder()
{
    if (userFolder.empty())
    {
        const SdlText folder(SDL_GetPrefPath("", PROGRAM_NAME), SDL_free);
        SetUserFolder(folder ? folder.get() : ".");
    }
    return userFolder;
}

void Platform::SetUserFolder(const std::string& folder)
{
    // Absolute, since EnterProgramFolder changes what a relative path means. An empty one makes
    // GetUserFolder ask SDL again.
    userFolder = folder.empty() ? "" : files::absolute(folder).string();
}

bool Platform::TakeUserFolder()
{
    std::error_code error;
    files::create_directories(GetUserFolder(), error);
    const int file = open((GetUserFolder() + "/in-use").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    for (int tries = 0; tries < 20; ++tries)  // a game that has just been closed is still saving
    {
        // Only a lock held elsewhere is waited for, 20 times 100 ms; other failures do not stop
        // the program. The file stays open, as closing it would give up the lock.
        if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK)
            return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
    }
    return false;
}

void Platform::OpenInBrowser(const std::string& address)
{
    if (SDL_OpenURL(address.c_str()) != 0)
        LogWarning("{} cannot be opened: {}", address, SDL_GetError());
}

std::chrono::local_seconds Platform::ReadClock()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // timegm takes the local fields as if they were UTC, so 14:30 on the wall stays 14:30 in the
    // result.
    return std::chrono::local_seconds(std::chrono::seconds(timegm(&local)));
}

std::vector<std::string> Platform::ReadLanguages()
{
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    std::vector<std::string> languages;
    for (const SDL_Locale* locale = locales.get(); locale && locale->language; ++locale)
        languages.push_back(locale->language);
    return languages;
}
