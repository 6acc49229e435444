#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"

/// Counts what happens, in whatever order, and tells each time that it was enough.
class Tally : public Component
{
public:
    void Describe(Description& description) override;

    void Count();

private:
    int enough = 1;
    Event<> onEnough;

    int counted = 0;
};
