/*
 * Runs the building mode: it opens the menu, keeps the chosen item, tells the placer where the
 * player aims, and builds a copy where the ghost stands. SetPlacing is the one place that turns
 * the ghost on or off; Toggle and UseItem both go through it.
 */
#include "game/inventory/building/ObjectSelector.h"

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Screens.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/BuildItem.h"
#include "game/interaction/PickablesScript.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/inventory/building/BuilderUI.h"
#include "game/inventory/building/ObjectRemover.h"

DESCRIBE(ObjectSelector)
{
    FIELDS(buildObjectList, builderMenu, objectPlacer, objectRemover, placedParent, OnItemSelect);
}

void ObjectSelector::OnStarted()
{
    builderMenu->Populatemenu(buildObjectList, *this);
    builderMenu->SetSelectedItem(0);
    // Chosen but not yet placed: isPlacing stays false until SetPlacing(true). With an empty list
    // this stays null, and SetPlacing can't turn placing on.
    chosen = buildObjectList.empty() ? nullptr : buildObjectList.front();
}

void ObjectSelector::OnFrame()
{
    if (isEnabled && Input::WasPressedThisFrame("Build Menu"))
        builderMenu->ToggleMenu();
    if (isEnabled && IsMenuOpen() && Input::WasPressedThisFrame("Collapse Menu"))
        builderMenu->CollapseMenu();

    // After the menu keys and before the check for "Build", so that SeesPlace judges by this
    // frame's menu and pointer.
    Aim();
    if (isPlacing && Input::WasPressedThisFrame("Turn Thing"))
        objectPlacer->SnapRotate();
    if (isPlacing && SeesPlace() && objectPlacer->CanPlace() && Input::WasPressedThisFrame("Build"))
        Place();
}

bool ObjectSelector::SeesPlace() const { return aimsWithMouse ? !isOverMenu : !builderMenu->CoversView(); }

void ObjectSelector::Aim()
{
    for (const PointerEvent& event : Input::GetPointerEvents())
        mouse = event.place;
    const bool isMouseFree = builderMenu->CoversView();
    isOverMenu = isMouseFree && Screens::FindAt(mouse);
    // The aim is a share of the screen: at 1920 by 1080 pixels, a mouse at (480, 270) gives (0.25,
    // 0.25). Without a free mouse it is the middle.
    objectPlacer->aim = aimsWithMouse && isMouseFree ? mouse / glm::vec2(Screens::GetPixels()) : glm::vec2(0.5f);
}

bool ObjectSelector::IsMenuOpen() const { return builderMenu->IsOpen(); }

void ObjectSelector::Toggle(bool isOpen)
{
    if (IsMenuOpen() != isOpen)
        builderMenu->ToggleMenu();
    SetPlacing(isOpen);
}

void ObjectSelector::UseItem(int index)
{
    if (index < 0 || index >= std::ssize(buildObjectList))
        return LogError("No item for index: {}", index);
    chosen = buildObjectList[index];
    builderMenu->SetSelectedItem(index);
    OnItemSelect.Raise(index);
    SetPlacing(true);
    // Aiming with the middle of the view needs a menu that doesn't cover it, see SeesPlace; with
    // the mouse she can aim beside it.
    if (!aimsWithMouse)
        builderMenu->CollapseMenu();
}

void ObjectSelector::SetPlacing(bool isOn)
{
    isPlacing = isOn && isPlacerEnabled && chosen;
    objectPlacer->ShowGhostOf(isPlacing ? chosen->GetTemplate()->GetComponent<PickablesScript>() : nullptr);
    // Asks isOn, not isPlacing: the wish to place ends removal even if the placer is disabled or
    // nothing is chosen.
    if (isOn)
        objectRemover->Activate(false);
}

void ObjectSelector::Place() const
{
    const SceneObject& ghost = objectPlacer->GetGhost();
    // Copies the item's template, not the ghost, and takes only the ghost's place and turn.
    // Placing stays on, so the next press builds another one.
    SceneObject* const built = World::Instantiate(
        *chosen->GetTemplate(),
        {.parent = placedParent.Get(), .position = ghost.GetPosition(), .rotation = ghost.GetRotation()});
    if (auto* const body = built->GetComponent<Body>())
        body->SetKinematic(chosen->IsKinematicOnPlace());
    objectPlacer->OnGhostObjectPlace.Raise();
    AudioManager::Instance()->PlaySFX("Place");
}
