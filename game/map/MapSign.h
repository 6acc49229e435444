#pragma once
#include "engine/scene/Scene.h"

/// Something that only maps show, where its parent is. On each of them it lies on top, upright and in the same size,
/// however near that is.
class MapSign : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnLateFrame() override;

private:
    float size = 56;  // pixels of the map
};
