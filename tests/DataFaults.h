#pragma once
#include "engine/base/Log.h"
#include "engine/data/Faults.h"

#include <functional>
#include <utility>

/// What is reported wrong with data while that runs.
inline std::vector<std::string> FaultsOf(const std::function<void()>& reading)
{
    const LogCatcher quiet;
    dataFaults.clear();
    reading();
    return std::exchange(dataFaults, {});
}
