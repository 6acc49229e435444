/*
 * Lets buttons change how free building works while it runs. The operations flip flags of the
 * selector or call it and the placer, and the mode changes then write the four captions anew. A
 * caption names what the next press will do, not what holds now.
 */
#include "game/inventory/building/ExternalCalls.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"
#include "game/core/SwitchObjects.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/inventory/building/BuilderUI.h"
#include "game/inventory/building/ObjectSelector.h"

DESCRIBE(ExternalCalls)
{
    FIELDS(op, os, menu, switches, placerEnabled, selectorEnabled, placeMode, rotationMode);
    OPERATION(ToggleOP);
    OPERATION(ToggleOS);
    OPERATION(ToggleEnableOP);
    OPERATION(ToggleEnableOS);
    OPERATION(SwapPlaceMode);
    OPERATION(SwapRotationMode);
}

void ExternalCalls::OnStarted()
{
    // The inner lambda copies the pointer to the literal, so it still holds when the event is
    // raised long after this method has returned.
    const auto logState = [](const char* what)
    { return [what](bool isOn) { LogNote("Selection menu is {}: {}", what, isOn ? "True" : "False"); }; };
    op->OnGhostObjectCreation.Add(this, [] { LogNote("Created ghost"); });
    op->OnGhostObjectDestroy.Add(this, [] { LogNote("Deleted ghost"); });
    op->OnGhostObjectPlace.Add(this, [] { LogNote("Placed Item"); });
    os->OnItemSelect.Add(this, [](int index) { LogNote("Selected: {}", index); });
    menu->OnMenuToggle.Add(this, logState("active"));
    menu->OnMenuCollapse.Add(this, logState("collapsed"));
}

void ExternalCalls::OnFrame()
{
    if (Input::WasPressedThisFrame("Hide Buttons"))
        SwitchObjects(switches, !switches.front()->IsActive());
}

void ExternalCalls::ToggleOP() { os->SetPlacing(!os->IsPlacing()); }
void ExternalCalls::ToggleOS() { os->Toggle(!os->IsMenuOpen()); }

void ExternalCalls::ToggleEnableOP()
{
    os->isPlacerEnabled = !os->isPlacerEnabled;
    // Takes the ghost away even when the placer has just been enabled; it comes back with the next
    // SetPlacing(true).
    os->SetPlacing(false);
    ShowStates();
}

void ExternalCalls::ToggleEnableOS()
{
    // Assigned from right to left: both flags get the opposite of isEnabled, so enabling the
    // selector also enables a placer that had been disabled by itself.
    os->isEnabled = os->isPlacerEnabled = !os->isEnabled;
    os->Toggle(false);
    ShowStates();
}

void ExternalCalls::SwapPlaceMode()
{
    os->aimsWithMouse = !os->aimsWithMouse;
    ShowStates();
}

void ExternalCalls::SwapRotationMode()
{
    // Must come before the flip: while snapping is on offer, this passes false, and only then does
    // the caption offer facing.
    op->SetFacesPlacer(!offerSnapRotation);
    offerSnapRotation = !offerSnapRotation;
    ShowStates();
}

void ExternalCalls::ShowStates() const
{
    placerEnabled->text = os->isPlacerEnabled ? "<text=build-disable-placer>" : "<text=build-enable-placer>";
    selectorEnabled->text = os->isEnabled ? "<text=build-disable-selector>" : "<text=build-enable-selector>";
    placeMode->text = os->aimsWithMouse ? "<text=build-to-fps>" : "<text=build-to-tps>";
    rotationMode->text = offerSnapRotation ? "<text=build-to-snap>" : "<text=build-to-face>";
}
