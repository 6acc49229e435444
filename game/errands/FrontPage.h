#pragma once
#include "engine/scene/Scene.h"

/// A newspaper comes out, and from then on everybody in town reads it while they walk.
class FrontPage : public Component
{
public:
    void Describe(Description& description) override;

    void ComeOut();

private:
    Routine HandOut();

    std::string newspaper;  // a thing of data/look
};
