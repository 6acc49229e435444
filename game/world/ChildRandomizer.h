#pragma once
#include "engine/scene/Scene.h"

/// Shows one of its object's children, by chance. The choice is a number that can be kept and given back.
class ChildRandomizer : public Component
{
public:
    void Describe(Description& description) override;

    void RandomizeChild();
    void ApplyActiveChildIdx(int index);  // below 0 none; one that is not there stands for any
    int childRandomIdx = -1;

protected:
    void OnCreated() override { RandomizeChild(); }

private:
    bool canAllInactive = false;  // chance may choose none
};
