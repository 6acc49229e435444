#include "game/core/cheats/MemoryStatsScript.h"

#include "engine/platform/MemoryUse.h"
#include "engine/scene/Describe.h"

#include <fmt/format.h>

DESCRIBE(MemoryStatsScript) { Label::Describe(description); }

void MemoryStatsScript::OnFrame() { text = GetStatsText(MemoryUse::Read()); }

std::string MemoryStatsScript::GetStatsText(const MemoryUse& use)
{
    constexpr std::size_t megabyte = 1024 * 1024;
    return fmt::format("Total Used Memory: {} MB\nTotal Reserved Memory: {} MB\n\nSystem Used Memory: {} MB",
                       use.used / megabyte, use.reserved / megabyte, use.system / megabyte);
}
