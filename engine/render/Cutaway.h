#pragma once
#include "engine/scene/Listed.h"

/// An upright box around its object that looks empty from above without perspective: maps show the room below a roof.
/// There the air is still, unless the room is open at a side.
class Cutaway : public Listed<Cutaway>
{
public:
    void Describe(Description& description) override;

    glm::vec3 size{1};
    bool hasOpenSide = false;
};
