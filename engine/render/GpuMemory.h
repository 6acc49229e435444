#pragma once
#include <cstddef>

/// Bytes that the graphics card keeps for the pictures and models of the game. 0 without a window.
std::size_t CountGpuMemory();
