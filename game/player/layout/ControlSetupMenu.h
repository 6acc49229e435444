#pragma once
#include "engine/scene/Scene.h"
#include "game/save/SavedRecords.h"
#include "game/ui/screens/OpenableMenu.h"

class ControlButtonEntry;
class OpenClosePopUp;
class Slider;

/// Where the player moves and resizes the touch controls of her phone.
class ControlSetupMenu : public Component, public OpenableMenu
{
public:
    void Describe(Description& description) override;

    void LoadControl(const std::vector<ControlButtonSaveData>& saved);

    void OpenMenu() override;
    void CloseMenu() override;  // and saves

    void SetCurrentSelectedControlButton(ControlButtonEntry* selected);  // or none
    bool IsSelected(const ControlButtonEntry& control) const { return currSelectedControlButton.Get() == &control; }
    void OnSliderValueChanged(float scale);
    void ResetControlSetup_BtnClicked();

private:
    Ref<OpenClosePopUp> screen;
    Ref<SceneObject> editEntries;  // what stands for the controls lies there
    Ref<SceneObject> sliderParentGO;
    Ref<Slider> sizeSlider;
    Ref<ControlButtonEntry> currSelectedControlButton;
};
