/*
 * Ties photo mode to a menu: opening it starts the flight, closing it ends the flight, and the
 * click methods work in between.
 */
#pragma once
#include "engine/scene/Scene.h"
#include "game/ui/screens/OpenableMenu.h"

class AnimationOpenClose;
class Button;
class PhotoModeScript;

/// The viewfinder: the world, and what takes a picture of it.
class PhotoModeUI : public Component, public OpenableMenu
{
public:
    void Describe(Description& description) override;

    void OpenMenu() override;
    void CloseMenu() override;

    void OnClickCapture();
    void OnClickCrouchBtn();

private:
    void SetUIElements(bool isShown);
    void PlayFlashAnim();

    // The flash has its own animation because it plays while the menu stays open.
    Ref<AnimationOpenClose> anim, flashAnim;
    Ref<SceneObject> uiElements;
    Ref<Button> crouchButton;
    Ref<PhotoModeScript> photoModeScript;
};
