#pragma once
#include "engine/scene/Scene.h"

class Tabs;

/// The surprise store of the pause screen: stalls with boxes, and the film corner.
class ExclusiveStoreUIScript : public Component
{
public:
    void Describe(Description& description) override;
    void SwitchTab(int index);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<Tabs> tabButtons;
    std::vector<Ref<SceneObject>> rightPanel;  // one for each tab
};
