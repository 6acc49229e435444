#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// What an InPlayersHands beside it shows cannot be dropped, thrown or punched away. She can wash it off.
class StuckToHand : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Event<> onWashedOff;

    float flutter = 0;  // seconds that it goes on
};
