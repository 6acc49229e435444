#pragma once
#include "engine/scene/Scene.h"

/// What happens here makes everybody near do the same, one after the other: cheer, or start up.
class Contagious : public Component
{
public:
    void Describe(Description& description) override;
    void Spread(const std::string& gesture);  // of data/animators/acting.json

private:
    float reach = 14;  // metres
};
