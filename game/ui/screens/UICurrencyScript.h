#pragma once
#include "engine/scene/Scene.h"

/// The wallet of a screen. It shows tickets once there is a shop that takes them.
class UICurrencyScript : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;

private:
    Ref<SceneObject> ticketPanel;
};
