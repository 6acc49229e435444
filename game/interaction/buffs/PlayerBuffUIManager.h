#pragma once
#include "engine/scene/Scene.h"

class PlayerBuffUIIcon;

/// Shows the player what helps her now. It asks in each frame: her buffs go with her from place to place, the display
/// does not.
class PlayerBuffUIManager : public Component
{
public:
    void Describe(Description& description) override;

protected:
    void OnFrame() override;

private:
    std::vector<Ref<PlayerBuffUIIcon>> icons;
};
