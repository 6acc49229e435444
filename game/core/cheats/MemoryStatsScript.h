#pragma once
#include "engine/platform/MemoryUse.h"
#include "engine/ui/pieces/Label.h"

/// Shows how much memory the game takes.
class MemoryStatsScript : public Label
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    struct Figures : MemoryUse
    {
        std::size_t gfx = 0, audio = 0;  // pictures and models on the graphics card, and sounds
    };
    static std::string GetStatsText(const Figures& use);
};
