/*
 * Runs the viewfinder and passes its buttons on to the PhotoModeScript, which flies the camera and
 * takes the pictures. A capture hides the controls and plays the flash open and then closed, each
 * end calling the next step, until the controls come back.
 */
#include "game/activities/photo/PhotoModeUI.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Button.h"
#include "game/activities/photo/PhotoModeScript.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/tween/AnimationOpenClose.h"

DESCRIBE(PhotoModeUI)
{
    FIELDS(anim, flashAnim, uiElements, crouchButton, photoModeScript);
    OPERATION(OnClickCapture);
    OPERATION(OnClickCrouchBtn);
}

void PhotoModeUI::OpenMenu()
{
    SetUIElements(true);
    crouchButton->isChosen = false;
    photoModeScript->StartPhotoMode();
    anim->ButtonAnimationOpen();
}

void PhotoModeUI::CloseMenu()
{
    SetUIElements(false);
    photoModeScript->EndPhotoMode();
    anim->ButtonAnimationClose();
}

void PhotoModeUI::SetUIElements(bool isShown)
{
    uiElements->SetActive(isShown);
    // Also puts out a flash that was still playing when the menu closed.
    flashAnim->object->SetActive(false);
}

/// What she saw when she pressed: the flash comes after that.
void PhotoModeUI::OnClickCapture()
{
    AudioManager::Instance()->PlaySFX("photoModeCapture");
    photoModeScript->Capture();
    SetUIElements(false);
    PlayFlashAnim();
}

void PhotoModeUI::PlayFlashAnim()
{
    // Asks IsOn only when the flash is over, because the menu may have closed meanwhile and the
    // controls must then stay hidden.
    const auto fade = [this] { flashAnim->AnimationClose({this, [this] { SetUIElements(photoModeScript->IsOn()); }}); };
    flashAnim->object->SetActive(true);
    flashAnim->AnimationOpen({this, fade});
}

void PhotoModeUI::OnClickCrouchBtn() { crouchButton->isChosen = photoModeScript->ToggleCrouch(); }
