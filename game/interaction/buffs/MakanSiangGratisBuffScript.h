#pragma once
#include "engine/scene/Scene.h"

/// A free lunch, which makes the player fast and strong for a moment.
class MakanSiangGratisBuffScript : public Component
{
public:
    void Describe(Description& description) override;
    void ActivateBuff();
};
