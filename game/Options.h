#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <vector>

/// What the program was started with. `play` tells the player of each option.
struct Options
{
    std::string scene = "MainMenu";
    std::string userFolder;       // empty = where the system keeps such files
    std::string picture;          // a PNG file for the last frame
    glm::vec3 eye{0}, target{0};  // of the picture; where both are the same the scene's own camera takes it
    unsigned seed = 0;            // 0 = another game each time
    int frames = 0;               // so many, without a window; 0 = until the player leaves
    bool isPhone = false;
    bool hasCheats = false;

    std::string fault;  // what could not be understood
};

Options ReadOptions(const std::vector<std::string>& words);
