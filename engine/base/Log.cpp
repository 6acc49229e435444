/*
 * Writes lines to stderr, or hands warnings and errors to the newest living catcher, all under one
 * mutex.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace
{
std::mutex logMutex;
LogCatcher* catcher = nullptr;
}  // namespace

void Log(LogLevel level, const std::string& text)
{
    const std::lock_guard lock(logMutex);
    if (catcher && level != LogLevel::Note)
    {
        catcher->lines.push_back(text);
        return;
    }
    const char* const marks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], text.c_str());
}

LogCatcher::LogCatcher()
{
    const std::lock_guard lock(logMutex);
    outer = std::exchange(catcher, this);
}

LogCatcher::~LogCatcher()
{
    const std::lock_guard lock(logMutex);
    // Catchers nest, so they must go in the reverse order in which they came.
    catcher = outer;
}
