#pragma once
#include "engine/scene/Scene.h"

class BuilderUI;
class Button;
class ObjectPlacer;
class ObjectSelector;

/// The switches beside the menu of free building. The log tells all that goes on there.
class ExternalCalls : public Component
{
public:
    void Describe(Description& description) override;

    void ToggleOP();
    void ToggleOS();
    void ToggleEnableOP();
    void ToggleEnableOS();
    void SwapPlaceMode();
    void SwapRotationMode();

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void ShowStates() const;

    Ref<ObjectPlacer> op;
    Ref<ObjectSelector> os;
    Ref<BuilderUI> menu;
    std::vector<Ref<SceneObject>> switches;  // that can be hidden
    Ref<Button> placerEnabled, selectorEnabled, placeMode, rotationMode;
    bool offerSnapRotation = true;
};
