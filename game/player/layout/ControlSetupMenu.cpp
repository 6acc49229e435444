/*
 * Runs the arranging of the touch controls. OpenMenu makes a ControlButtonEditEntry for each
 * control, and these entries report here which control is selected. Edits act on the controls at
 * once, so CloseMenu has no changes to apply: it collects the layout from the controls, saves it
 * and removes the entries. The slider and the entries share the selected control, which may be
 * none.
 */
#include "game/player/layout/ControlSetupMenu.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Slider.h"
#include "game/player/layout/ControlButtonEditEntry.h"
#include "game/player/layout/ControlButtonEntry.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

DESCRIBE(ControlSetupMenu)
{
    FIELDS(screen, editEntries, sliderParentGO, sizeSlider);
    OPERATION(OnSliderValueChanged);
    OPERATION(ResetControlSetup_BtnClicked);
}

/// They are hidden while any screen is open.
static std::vector<ControlButtonEntry*> FindControls()
{
    return World::FindAll<ControlButtonEntry>(/*alsoInactive*/ true);
}

void ControlSetupMenu::LoadControl(const std::vector<ControlButtonSaveData>& saved)
{
    // Matched by id: a control that the save does not know keeps its layout, and a saved id
    // without a control is passed over.
    for (ControlButtonEntry* control : FindControls())
        for (const ControlButtonSaveData& data : saved)
            if (control->ControlID == data.ControlID)
                control->LoadButtonData(data);
}

void ControlSetupMenu::OpenMenu()
{
    for (ControlButtonEntry* control : FindControls())
        World::AddObject(control->object->name, editEntries.Get())
            ->AddComponent<ControlButtonEditEntry>()
            ->StandFor(*control);
    // Hides the slider until a control is chosen, so no scale is shown before the ends are set.
    SetCurrentSelectedControlButton(nullptr);
    sizeSlider->SetEnds(ControlButtonEntry::Smallest, ControlButtonEntry::Largest);
    screen->OpenMenu();
}

void ControlSetupMenu::CloseMenu()
{
    std::vector<ControlButtonSaveData> layout;
    for (const ControlButtonEntry* control : FindControls())
        layout.push_back(control->GetControlButtonEntryData());
    OfflineDataManager::Instance()->MergeControls(layout);
    OfflineDataManager::Instance()->SaveAllData();

    screen->CloseMenu();
    // OpenMenu makes new ones each time; any left here would stand twice.
    for (const auto& entry : editEntries->GetChildren())
        World::Destroy(entry.get());
}

void ControlSetupMenu::SetCurrentSelectedControlButton(ControlButtonEntry* selected)
{
    currSelectedControlButton = selected;
    sliderParentGO->SetActive(selected);
    // The slider takes over the control's scale, so that the first pull starts from there.
    if (selected)
        sizeSlider->SetValue(selected->object->GetLocalScale().x);
}

void ControlSetupMenu::OnSliderValueChanged(float scale)
{
    if (!currSelectedControlButton)
        return;
    ControlButtonSaveData data = currSelectedControlButton->GetControlButtonEntryData();
    data.LocalScale = scale;
    // This also keeps the control on the screen: beside an edge it moves inwards as it grows, and
    // it stays there when it shrinks again.
    currSelectedControlButton->LoadButtonData(data);
}

void ControlSetupMenu::ResetControlSetup_BtnClicked()
{
    for (ControlButtonEntry* control : FindControls())
        control->Reset();
    // The slider would still show the scale from before the reset.
    SetCurrentSelectedControlButton(nullptr);
}
