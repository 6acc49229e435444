/*
 * Reads the desktop's own settings to find where pictures are kept, and falls back to Pictures in
 * the home folder when the file or its line is missing.
 */
#include "engine/platform/PicturesFolder.h"

#include <cstdlib>
#include <fstream>

static std::string ReadVariable(const char* name)
{
    const char* const value = std::getenv(name);
    return value ? value : "";
}

/// Desktops name it in a file: XDG_PICTURES_DIR="$HOME/Pictures"
std::string PicturesFolder::Find()
{
    const std::string home = ReadVariable("HOME"), settings = ReadVariable("XDG_CONFIG_HOME"),
                      begin = "XDG_PICTURES_DIR=\"";
    std::ifstream file((settings.empty() ? home + "/.config" : settings) + "/user-dirs.dirs");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(begin) && line.ends_with('"'))
        {
            const std::string folder = line.substr(begin.size(), line.size() - begin.size() - 1);
            // With HOME as /home/me, $HOME/Art loses its first five characters and becomes
            // /home/me/Art.
            return folder.starts_with("$HOME") ? home + folder.substr(5) : folder;
        }
    return home + "/Pictures";
}
