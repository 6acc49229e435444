#pragma once
#include "engine/scene/Scene.h"

/// The host of the treasure hunt can't remember which eye is the bad one.
class TreasureHuntNPC : public Component
{
public:
    void Describe(Description& description) override;
    void MoveEyepatch();

private:
    void Wear(const std::string& look) const;

    std::vector<std::string> looks;  // in data/look/crowd.json: without a patch, and with it on either eye
    bool isOnOtherEye = false;
};
