#pragma once
#include "engine/scene/Listed.h"

/// Whoever stands there, without an agent that is switched on. Agents walk round them, as long as there is room.
class StandsInTheWay : public Listed<StandsInTheWay>
{
public:
    void Describe(Description& description) override;

    float radius = 0.2f;
};
