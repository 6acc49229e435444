#pragma once
#include "engine/scene/Scene.h"
#include "game/core/Deed.h"

/// Somebody who watches a fight. With each blow of the player they jump, and each time a little higher.
class HigherAndHigher : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnCreated() override;

private:
    void JumpAt(Deed deed, const std::string& what);

    float firstHeight = 0.1f, growth = 0.05f, highest = 1.4f;  // metres
    int blows = 0;
    bool isInTheAir = false;
};
