#pragma once
#include "engine/ui/pieces/Label.h"

struct MemoryUse;

/// Shows how much memory the game takes.
class MemoryStatsScript : public Label
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;

    static std::string GetStatsText(const MemoryUse& use);
};
