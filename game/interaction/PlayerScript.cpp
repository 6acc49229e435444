/*
 * Turns input into deeds of the player's parts in each played frame: blows go to
 * playerPunchScript, picking up, throwing and switching to pickupScript, turning to its
 * objPlacerScript. The rest of the game calls the instance to hold her, move her or change
 * cameras, and these calls are passed on to the part concerned. Whether the display is shown is
 * kept here and told through OnF1Toggle, again after a scene has loaded if it is hidden.
 */
#include "game/interaction/PlayerScript.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameInputManager.h"
#include "game/core/Layer.h"
#include "game/core/SwitchObjects.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerInteractScript.h"
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/buffs/PlayerBuffManager.h"
#include "game/inventory/ObjectPlacer.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/input/InputManager.h"
#include "game/player/input/TouchButton.h"
#include "game/player/view/SmoothLook.h"
#include "game/quests/dialogue/CutsceneCamera.h"
#include "game/save/settings/SettingsScript.h"

#include <cmath>

DESCRIBE(PlayerScript)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(playerCamera, playerInteractScript, playerMovementScript, pickupScript, playerPunchScript, hud, screenHints,
           OnF1Toggle, mainPlayerHandAnimator, playerBuffManager, dialogueCamera, objectsToDeactivateDuringTimeline,
           toggleF1Objects, crouchIcon, sprintIcon, crouchSprintIconActiveColor);
    OPERATION(ActWithHand);
    OPERATION(ThrowView);
}

void PlayerScript::OnSingletonReady()
{
    // Looked for only if the data has not set it, and among inactive objects too, as her eyes may
    // be switched off.
    if (!playerCamera)
        playerCamera = object->GetComponentInChildren<Camera>(/*alsoInactive*/ true);
    if (!playerInteractScript)
        playerInteractScript = object->GetComponent<PlayerInteractScript>();
    World::sceneLoaded.Add(this, &PlayerScript::HideNewDisplay);
}

void PlayerScript::OnStarted() { GameInputManager::HoldOrFreePlayer(); }

void PlayerScript::OnFrame()
{
    if (!GameInputManager::IsPlaying())
        return;
    ShowStance();
    // With time stopped the icons still follow her stance, but hands, turning and F1 do nothing.
    if (Time::scale == 0)
        return;
    UseHands();
    TurnHeldItem();
    if (Input::WasPressedThisFrame("F1"))
        ToggleDisplay();
}

/// Where there is no player, the mouse is for the screens.
void PlayerScript::OnDestroyed()
{
    // If another player has taken her place already, the mouse stays as that one has it.
    if (!HasInstance())
        SetCursor(true);
}

void PlayerScript::ToggleDisplay()
{
    isDisplayShown = !isDisplayShown;
    SwitchObjects(toggleF1Objects, isDisplayShown);
    OnF1Toggle.Raise(isDisplayShown);
}

/// Each scene brings a part of the display, which is shown at first.
void PlayerScript::HideNewDisplay()
{
    if (!isDisplayShown)
        OnF1Toggle.Raise(false);
}

void PlayerScript::ShowStance()
{
    const auto colorOf = [this](bool isOn) { return isOn ? crouchSprintIconActiveColor : ScreenColors::Paper; };
    if (crouchIcon)
        crouchIcon->color = colorOf(playerMovementScript->controller->crouched);
    if (sprintIcon)
        sprintIcon->color = colorOf(playerMovementScript->controller->sprint);
}

void PlayerScript::UseHands()
{
    const InputManager& input = *InputManager::Instance();
    // Comes before the test of isPunching, so that a blow begun in this frame already blocks the
    // other uses of the hand. A press that belonged to a talk does not also punch.
    if (Input::WasPressedThisFrame("Fire") && !GameInputManager::HasJustTalked())
        playerPunchScript->StartPunching();
    if (playerPunchScript->isPunching)
        return;
    // At most one of these happens in a frame, the upper ones first. Negative steps choose the
    // next place, positive ones the previous. Numbers count from 1 and slots from 0, so 3 chooses
    // slot 2, and 0 means that no number was chosen.
    if (Input::WasPressedThisFrame("Pickup"))
        pickupScript->TryPickupOrPlace();
    else if (Input::WasPerformedThisFrame("Drop"))
        pickupScript->ThrowHeldObj();
    else if (const float steps = input.GetItemChangeInput())
        pickupScript->TrySwitchItem(steps < 0 ? pickupScript->NextItem() : pickupScript->PrevItem());
    else if (const int number = input.GetSelectItemInput(); number > 0)
        pickupScript->TrySwitchItem(number - 1);
}

void PlayerScript::TurnHeldItem()
{
    ObjectPlacer& placer = *pickupScript->objPlacerScript;
    if (Input::WasPerformedThisFrame("Rotate Pickup"))
        placer.SnapRotate();
    if (Input::IsPressed("Rotate Positive"))
        placer.TryAddRotation(true);
    if (Input::IsPressed("Rotate Negative"))
        placer.TryAddRotation(false);
}

float PlayerScript::GetDistanceTo(glm::vec3 place) const
{
    // Height is left out: a place 3 along x, 4 along z and 40 up is 5 away.
    const glm::vec3 way = place - object->GetPosition();
    return std::hypot(way.x, way.z);
}

void PlayerScript::SetPlayerCanMove(bool canMove)
{
    playerMovementScript->controller->movementDisabled = !canMove;
    playerMovementScript->controller->allowJumping = canMove;
}

void PlayerScript::SetLook(bool canLook) { InputManager::Instance()->disableMouseLook = !canLook; }

void PlayerScript::ThrowView(float degreesUp) { playerMovementScript->smoothLook->Recoil({0, degreesUp}); }

void PlayerScript::ActWithHand(const std::string& trigger)
{
    if (mainPlayerHandAnimator->object->IsActive())  // or it would do so when it is empty again
        mainPlayerHandAnimator->SetTrigger(trigger);
}

void PlayerScript::SetCursor(bool isShown) { Input::CaptureMouse(!isShown); }

void PlayerScript::SetMainCameras(bool isOn) { playerCamera->SetEnabled(isOn); }

void PlayerScript::SetDialogueCam(bool isOn)
{
    // Taken over before her eyes are switched off below, so that the dialogue camera begins from
    // her own view.
    if (isOn)
        dialogueCamera->Take(playerCamera->GetViewPoint());
    dialogueCamera->object->SetActive(isOn);
    pickupScript->SetHeldThingsSeen(!isOn);
    SetMainCameras(!isOn);
}

void PlayerScript::SetObjectDuringTimeline(bool isActive)
{
    SwitchObjects(objectsToDeactivateDuringTimeline, isActive);
    SetMainCameras(isActive);
}

void PlayerScript::TeleportPlayer(glm::vec3 position, glm::vec3 eulerAngles, bool applyRotation, bool snapToGround)
{
    constexpr float above = 0.25f, deepest = 5;
    // Starts a little above the place, so that ground level with it or slightly higher is still
    // met. The ray is 5 long and so reaches 4.75 below the place; with no ground there, the height
    // stays as given.
    const glm::vec3 from = position + glm::vec3(0, above, 0);
    const auto ground = Physics::CastRay(from, {0, -1, 0}, deepest, solidLayers);
    if (snapToGround && ground)
    {
        const auto* capsule = playerMovementScript->object->GetComponent<CapsuleCollider>();
        // The position is that of her middle, so half her scaled height is added: over ground at
        // 2, a capsule of height 1.8 gives 2.9 at scale 1 and 2.45 at scale 0.5.
        position.y = ground->point.y + capsule->GetHeight() / 2 * object->GetLocalScale().y;
    }
    playerMovementScript->Teleport(position);
    if (!applyRotation)
        return;
    // Only the first two angles are used; a tilt to the side is dropped. FinishTurn has to follow,
    // so that she looks there at once instead of turning.
    playerMovementScript->smoothLook->SetRotation(eulerAngles.x, eulerAngles.y);
    playerMovementScript->smoothLook->FinishTurn();
}

void PlayerScript::TeleportPlayer(const SceneObject& place)
{
    TeleportPlayer(place.GetPosition(), place.GetAngles(), /*applyRotation*/ true, /*snapToGround*/ true);
}

void PlayerScript::SetPlayerScale(float scale) { object->SetLocalScale(glm::vec3(scale)); }

void PlayerScript::OverrideCameraViewDistance(float distance)
{
    // Only exactly -1 asks the settings; any other number goes to the camera as it is.
    playerCamera->farClip = distance == -1 ? SettingsScript::Instance()->GetViewDistance() : distance;
}
