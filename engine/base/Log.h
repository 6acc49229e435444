#pragma once
#include <fmt/format.h>
#include <string>
#include <vector>

/// A warning tells of something that the game can live with; an error of something that somebody must mend.
enum class LogLevel
{
    Note,
    Warning,
    Error
};

/// One line on the terminal, whole even if several threads write.
void Log(LogLevel level, const std::string& text);

template <class... T> void LogNote(fmt::format_string<T...> text, T&&... values)
{
    Log(LogLevel::Note, fmt::format(text, std::forward<T>(values)...));
}

template <class... T> void LogWarning(fmt::format_string<T...> text, T&&... values)
{
    Log(LogLevel::Warning, fmt::format(text, std::forward<T>(values)...));
}

template <class... T> void LogError(fmt::format_string<T...> text, T&&... values)
{
    Log(LogLevel::Error, fmt::format(text, std::forward<T>(values)...));
}

/// Collects warnings and errors while it lives, instead of the terminal: for tests that expect them or none.
class LogCatcher
{
public:
    LogCatcher();
    ~LogCatcher();
    LogCatcher(const LogCatcher&) = delete;
    LogCatcher& operator=(const LogCatcher&) = delete;

    std::vector<std::string> lines;

private:
    LogCatcher* outer;
};
