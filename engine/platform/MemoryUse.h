#pragma once
#include <cstddef>

/// What the program takes of the computer's memory, in bytes.
struct MemoryUse
{
    std::size_t used = 0;      // by all that it has made
    std::size_t reserved = 0;  // for that, also what is free again
    std::size_t system = 0;    // as the system counts: with the program itself and its libraries

    static MemoryUse Read();
};
