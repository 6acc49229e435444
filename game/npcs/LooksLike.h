#pragma once
#include "engine/scene/Scene.h"

/// As long as this is there, the person above it looks like another one of data/look/crowd.json: dressed up, or red.
class LooksLike : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string person;
};
