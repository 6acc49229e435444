#pragma once
#include "engine/ui/pieces/KeyHints.h"

/// Tells a new player her keys until she has walked for a while.
class FirstKeys : public KeyHints
{
public:
    void Describe(Description& description) override;
    void OnStarted() override;
    void OnFrame() override;

private:
    float walked = 0;  // seconds
};
