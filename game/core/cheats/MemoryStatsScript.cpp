/*
 * Gathers the memory figures of the process, the graphics card and the sounds anew in each frame
 * and writes them into the label.
 */
#include "game/core/cheats/MemoryStatsScript.h"

#include "engine/audio/basics/Sound.h"
#include "engine/render/GpuMemory.h"
#include "engine/scene/Describe.h"

#include <fmt/format.h>

DESCRIBE(MemoryStatsScript) { Label::Describe(description); }

void MemoryStatsScript::OnFrame() { text = GetStatsText({MemoryUse::Read(), CountGpuMemory(), Sound::CountMemory()}); }

std::string MemoryStatsScript::GetStatsText(const Figures& use)
{
    constexpr std::size_t megabyte = 1024 * 1024;
    // Whole-number division drops the remainder, so 1,572,864 bytes are shown as 1 MB.
    return fmt::format("Total Used Memory: {} MB\nTotal Reserved Memory: {} MB\n\nGfx Used Memory: {} MB\n\n"
                       "Audio Used Memory: {} MB\n\nSystem Used Memory: {} MB",
                       use.used / megabyte, use.reserved / megabyte, use.gfx / megabyte, use.audio / megabyte,
                       use.system / megabyte);
}
