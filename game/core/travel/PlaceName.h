#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/localisation/TextID.h"

/// Tells a player who has come to a place where she is.
class PlaceName : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    Routine TellOnArrival();

    TextID nameStringID;
    std::string icon;
};
