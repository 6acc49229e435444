#pragma once
#include "engine/scene/Scene.h"

/// What an InPlayersHands beside it shows cannot be dropped, thrown or punched away.
class StuckToHand : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    float flutter = 0;  // seconds that it goes on
};
