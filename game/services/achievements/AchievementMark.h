#pragma once
#include "engine/scene/Scene.h"

class Badge;

/// Tells on a button how many achievements the player can claim.
class AchievementMark : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;

private:
    Ref<Badge> badge;
};
