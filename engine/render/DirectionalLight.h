#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Listed.h"

/// A sun or moon, or the lamp of a preview. It shines along its object's z axis, on whatever a camera that sees its
/// layer shows. While there is none, the sun and moon of the hour shine.
class DirectionalLight : public Listed<DirectionalLight>
{
public:
    void Describe(Description& description) override;

    Color color;
    float intensity = 1;
};
