#pragma once
#include "engine/scene/Scene.h"

/// What somebody wears as long as this child of theirs is active. So a ChildRandomizer can choose their hair.
class Hairstyle : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<std::string> wear;  // pieces of data/look/wardrobe.json
};
