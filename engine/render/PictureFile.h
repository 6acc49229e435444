#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

/// Writes a picture as PNG: RGB, bottom row first. False, with an error in the log, if that fails.
bool SavePicture(const std::string& file, glm::ivec2 size, const std::vector<uint8_t>& pixels);
