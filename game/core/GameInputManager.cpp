/*
 * Turns the mode of the scene into what the player may do and see. The setters store a flag, and
 * then HoldOrFreePlayer and ShowOrHideDisplay work out the result anew from the flags and the
 * wishes, so it does not matter who called them. Both are static and work without an instance, so
 * that a wish such as PlayerHold can call them where there is no manager.
 */
#include "game/core/GameInputManager.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/HiddenButtons.h"
#include "game/core/HiddenDisplay.h"
#include "game/core/HiddenPanel.h"
#include "game/core/PlayerHold.h"
#include "game/core/Undisturbed.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/ui/notify/PopupTextManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(GameInputManager) {}

void GameInputManager::SetInDialogueCutscene(bool isIn)
{
    // Only the step from true to false ends a talk; a second call with false leaves the time as it
    // was.
    if (isInDialogueCutscene && !isIn)
        talkEnd = Time::RealNow();
    isInDialogueCutscene = isIn;
    HoldOrFreePlayer();
    SetHUDDisabled(isIn);
    PopupTextManager::Instance()->SetActivePopUp(!isIn);
}

void GameInputManager::SetInTimelineCutscene(bool isIn)
{
    isInTimelineCutscene = isIn;
    SetHUDDisabled(isIn);
    PopupTextManager::Instance()->SetActivePopUp(!isIn);
    if (!isIn)
        HoldOrFreePlayer();  // a window that was closed meanwhile has left her held
}

void GameInputManager::SetInUIPanel(bool isIn)
{
    isInUIPanel = isIn;
    HoldOrFreePlayer();
    // A panel that closes during a cutscene leaves the display hidden, since the cutscene's flag
    // is still set.
    SetHUDDisabled(isIn || isInDialogueCutscene || isInTimelineCutscene);
}

/// The player may outlive the scene, but not what holds her there.
void GameInputManager::OnDestroyed()
{
    // The flags are cleared before HoldOrFreePlayer reads them, or she would stay held.
    isInDialogueCutscene = isInTimelineCutscene = isInUIPanel = IsInClaimRewardPanel = false;
    SetHUDDisabled(false);
    HoldOrFreePlayer();
}

void GameInputManager::SetPlayerFree(bool isFree, bool hasCursor)
{
    if (!PlayerScript::HasInstance())
        return;
    PlayerScript::Instance()->SetCursor(hasCursor);
    PlayerScript::Instance()->SetLook(isFree);
    PlayerScript::Instance()->SetPlayerCanMove(isFree);
}

// Reasons to wait that hold with or without a manager; both HoldOrFreePlayer and IsPlaying ask for
// them.
static bool HasToWait()
{
    return PlayerHold::IsAnyOn() || SceneLoadManager::IsInLoading() || UIUtilityManager::IsLoaderShown();
}

void GameInputManager::HoldOrFreePlayer()
{
    const GameInputManager* const mode = HasInstance() ? Instance() : nullptr;
    const bool isOnScreen = mode && (mode->isInUIPanel || mode->IsInClaimRewardPanel || mode->isInDialogueCutscene);
    const bool isInTimeline = mode && mode->isInTimelineCutscene;
    const bool hasCursor = isOnScreen || PopUpWindow::IsAnyLocking();
    // A screen, a talk or a locking window gives her the cursor and thereby holds her; a timeline,
    // a PlayerHold or loading holds her without one.
    SetPlayerFree(!hasCursor && !isInTimeline && !HasToWait(), hasCursor);
}

void GameInputManager::SetHUDDisabled(bool isDisabled)
{
    isHUDDisabled = isDisabled;
    ShowOrHideDisplay();
}

void GameInputManager::ShowOrHideDisplay()
{
    const bool isShown = !HiddenDisplay::IsAnyOn() && !(HasInstance() && Instance()->isHUDDisabled);
    if (GameUIScreensManager::HasInstance() && GameUIScreensManager::Instance()->hudPanel)
    {
        // With only HiddenPanel on, this panel goes while the player's own hud below stays.
        GameUIScreensManager::Instance()->hudPanel->SetActive(isShown && !HiddenPanel::IsAnyOn());
        GameUIScreensManager::Instance()->SetButtonsShown(!HiddenButtons::IsAnyOn());
    }
    if (PlayerScript::HasInstance() && PlayerScript::Instance()->hud)
    {
        PlayerScript::Instance()->hud->SetActive(isShown);
        PlayerScript::Instance()->screenHints->SetActive(!HiddenButtons::IsAnyOn());
    }
}

bool GameInputManager::IsContending() { return HiddenButtons::IsAnyOn() || Undisturbed::IsAnyOn(); }

bool GameInputManager::IsPlaying()
{
    if (HasToWait())
        return false;
    if (!HasInstance())
        return true;
    const GameInputManager& mode = *Instance();
    return !mode.isInDialogueCutscene && !mode.isInTimelineCutscene && !mode.isInUIPanel && !mode.isHUDDisabled;
}

bool GameInputManager::HasJustTalked()
{
    constexpr double breath = 0.4;  // seconds
    // A talk that ended at 10.0 counts until 10.4. Before the first one talkEnd is -1, which gives
    // -0.6 and so false.
    return HasInstance() && Time::RealNow() < Instance()->talkEnd + breath;
}
