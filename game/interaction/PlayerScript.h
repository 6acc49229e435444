#pragma once
#include "engine/base/Color.h"
#include "engine/scene/Managers.h"

class Animator;
class Camera;
class CutsceneCamera;
class Player;
class PickupPlaceScript;
class PlayerBuffManager;
class PlayerInteractScript;
class PlayerPunchScript;
class TouchButton;

/// The player, as the rest of the game knows her: what she can do now, and the way to her parts.
/// The switches do not count who has set them: the last one wins.
class PlayerScript : public SingletonSceneSpecific<PlayerScript>
{
public:
    void Describe(Description& description) override;

    void SetPlayerCanMove(bool canMove);
    void SetLook(bool canLook);
    void ActWithHand(const std::string& trigger);  // of its animator; nothing if it holds something
    void ThrowView(float degreesUp);               // for a moment, as a bang does
    void SetCursor(bool isShown);                  // or it is caught, to look around

    void SetMainCameras(bool isOn);  // her eyes
    void SetDialogueCam(bool isOn);  // in place of them
    void SetObjectDuringTimeline(bool isActive);

    /// Her middle goes there; on the ground, if there is some below. Of the angles she takes over where she looks.
    void TeleportPlayer(glm::vec3 position, glm::vec3 eulerAngles, bool applyRotation, bool snapToGround);
    void TeleportPlayer(const SceneObject& place);  // to stand there and look ahead
    float GetDistanceTo(glm::vec3 place) const;     // on the ground: however high it is
    void SetPlayerScale(float scale);
    void OverrideCameraViewDistance(float distance);  // in metres; -1: that of the settings

    Ref<Camera> playerCamera;
    Ref<CutsceneCamera> dialogueCamera;
    Ref<PlayerInteractScript> playerInteractScript;
    Ref<Player> playerMovementScript;
    Ref<PickupPlaceScript> pickupScript;
    Ref<PlayerPunchScript> playerPunchScript;
    Ref<Animator> mainPlayerHandAnimator;  // of her empty hand
    Ref<PlayerBuffManager> playerBuffManager;
    Ref<SceneObject> hud;          // what is shown of her own on the screen
    Ref<SceneObject> screenHints;  // there: keys that open screens

    Event<bool> OnF1Toggle;  // whether the display is shown now

protected:
    void OnSingletonReady() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void ToggleDisplay();
    void HideNewDisplay();
    void ShowStance();
    void UseHands();
    void TurnHeldItem();

    std::vector<Ref<SceneObject>> objectsToDeactivateDuringTimeline;
    std::vector<Ref<SceneObject>> toggleF1Objects;
    bool isDisplayShown = true;
    Ref<TouchButton> crouchIcon, sprintIcon;
    Color crouchSprintIconActiveColor = ColorOf(0xF5B041);
};
