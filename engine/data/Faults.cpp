/*
 * Gathers the faults of data files from any thread in one list, and reads whole files into text.
 */
#include "engine/data/Faults.h"

#include "engine/base/Log.h"

#include <fstream>
#include <mutex>
#include <sstream>

std::vector<std::string> dataFaults;

void ReportDataFault(const std::string& fault)
{
    static std::mutex mutex;
    const std::lock_guard lock(mutex);
    dataFaults.push_back(fault);
    LogWarning("{}", fault);
}

std::string TextOfFile(const std::string& file)
{
    std::ifstream opened(file, std::ios::binary);
    std::ostringstream text;
    text << opened.rdbuf();
    // An empty file counts as unreadable too and is reported.
    if (!opened || text.str().empty())
        ReportDataFault(file + ": cannot be read");
    return text.str();
}
