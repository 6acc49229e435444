/*
 * Reads the heap's used and reserved bytes, separately mapped blocks included, and the process's
 * resident pages converted to bytes.
 */
#include "engine/platform/MemoryUse.h"

#include <fstream>
#include <malloc.h>
#include <unistd.h>

MemoryUse MemoryUse::Read()
{
    const struct mallinfo2 heap = mallinfo2();
    std::size_t all = 0, present = 0;  // pages
    std::ifstream("/proc/self/statm") >> all >> present;
    return {heap.uordblks + heap.hblkhd, heap.arena + heap.hblkhd, present * sysconf(_SC_PAGESIZE)};
}
