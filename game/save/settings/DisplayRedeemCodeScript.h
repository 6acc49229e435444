#pragma once
#include "engine/scene/Scene.h"

/// Shows this player's own code for a prize, in the slot "code" of a model.
class DisplayRedeemCodeScript : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnStarted() override;

private:
    void ShowCode();

    std::string redeemCodeID;
};
