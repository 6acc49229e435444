#include "game/Options.h"

#include <cstdio>

int main(int count, char** words)
{
    const Options options = ReadOptions({words + 1, words + count});
    if (options.wantsHelp)
        return std::fputs(OptionsHelp, stdout), 0;
    if (!options.fault.empty())
        return std::fprintf(stderr, "%s; --help tells what there is\n", options.fault.c_str()), 2;
}
