#pragma once
#include "engine/scene/Scene.h"

/// People who stand in line, as its children from the first one to the last. Some have only left something that keeps
/// their place.
class LongQueue : public Component
{
public:
    void Describe(Description& description) override;

    void TurnRound();  // the last one is the first now
};
