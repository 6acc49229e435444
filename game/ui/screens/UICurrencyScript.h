#pragma once
#include "engine/scene/Scene.h"

/// The wallet of a screen. It shows tickets once there is a shop that takes them. A full one becomes smaller, or it
/// would hide the title.
class UICurrencyScript : public Component
{
public:
    void Describe(Description& description) override;
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> ticketPanel;
    bool showTicketPanel = true;  // or the screen has nothing to do with tickets
    float halfTitle = 0;          // how far a title reaches to the left
};
