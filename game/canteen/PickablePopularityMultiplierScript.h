#pragma once
#include "engine/scene/Scene.h"

/// On a thing that can be carried: while it stands in the canteen, that becomes popular faster.
class PickablePopularityMultiplierScript : public Component
{
public:
    void Describe(Description& description) override;

    void ApplyMultiplier(bool silent);
    void RemoveMultiplier();

private:
    float ratingMultiplierPercentage = 0;
};
