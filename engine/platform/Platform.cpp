#include "engine/platform/Platform.h"

#include "engine/base/Log.h"

#include <SDL.h>
#include <ctime>
#include <filesystem>
#include <memory>

namespace files = std::filesystem;

using SdlText = std::unique_ptr<char, decltype(&SDL_free)>;

static std::string userFolder;

std::string Platform::GetVersion() { return PROGRAM_VERSION; }

bool Platform::EnterProgramFolder()
{
    std::error_code error;
    const SdlText programFolder(SDL_GetBasePath(), SDL_free);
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
    userFolder = folder.empty() ? "" : files::absolute(folder).string();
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
    return std::chrono::local_seconds(std::chrono::seconds(timegm(&local)));
}
