#pragma once
#include "engine/ui/pieces/Label.h"

/// Shows how many frames a second has.
class FPSCounter : public Label
{
public:
    void Describe(Description& description) override;
    void OnFrame() override;
    void Count(float frameSeconds);

private:
    float refresh = 0;  // seconds
    float refreshTimer = 0;
    int shownFps = 0;
};
