#pragma once
#include <functional>
#include <string>

/// Where the player keeps her pictures. There may be none yet.
namespace PicturesFolder
{
std::string Find();

inline std::function<std::string()> get = Find;  // tests put another one in its place
}  // namespace PicturesFolder
