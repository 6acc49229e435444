/*
 * Passes wishes for windows, fades and texts on to the pieces that show them, and runs the loader
 * screen, the save icon and the blocker itself. Each of these three keeps the id of its pending
 * end, so that a new start can cancel the old one. When another scene takes over, open windows are
 * closed and a screen left black is cleared.
 */
#include "game/ui/popups/UIUtilityManager.h"

#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"

DESCRIBE(UIUtilityManager)
{
    Singleton::Describe(description);
    FIELDS(popUpWindow, popUpWindow2Btns, popUpTextBox, fade, popUpTexts, loaderScreen, autosaveIcon, invisibleBlocker);
    OPERATION(InvisibleBlocker);
    OPERATION(PopUpTextLanguage);
}

void UIUtilityManager::OnSingletonReady() { World::sceneLoaded.Add(this, &UIUtilityManager::LeaveSceneBehind); }

/// Whoever would have let the player see again may be gone with the scene.
void UIUtilityManager::LeaveSceneBehind(const std::string& newScene)
{
    if (newScene != World::GetSceneName())
        return;  // it has only been added
    PopUpWindow::CloseAll();
    // Already true while a FadeInTransition is still darkening, so that one is replaced too. A
    // full FadeTransition clears by itself.
    if (fade->StaysBlack())
        FadeOutTransition({});
}

void UIUtilityManager::StartLoaderScreen(const LoaderSettings& wish)
{
    // Cancels the timer of an earlier loader, which would hide the new one too soon. Its message
    // and callback are dropped.
    DoneLoaderScreen();
    loaderScreen->SetActive(true);
    // Comes after SetActive, so that IsLoaderShown already gives the new state while the hold is
    // settled.
    GameInputManager::HoldOrFreePlayer();
    if (wish.duration < 0)
        return;
    const auto finish = [this, wish]
    {
        // Hidden first, so that onFullDuration may start another loader without losing it here.
        DoneLoaderScreen();
        PopUpText(wish.msgOnFullDuration);
        wish.onFullDuration();
    };
    loaderEnd = (wish.ignoreTimeScale ? CallLaterInRealTime : CallLater)(this, wish.duration, finish);
}

void UIUtilityManager::DoneLoaderScreen()
{
    if (!IsLoaderShown())
        return;
    Tweens::Cancel(loaderEnd);
    loaderScreen->SetActive(false);
    GameInputManager::HoldOrFreePlayer();
}

bool UIUtilityManager::IsLoaderShown() { return HasInstance() && Instance()->loaderScreen->IsActiveSelf(); }

void UIUtilityManager::ShowAutoSaveIcon(float duration)
{
    // Asked again after 1.5 seconds, the icon stays until 3.5. Without this the first call would
    // hide it at 2.
    Tweens::Cancel(iconEnd);
    autosaveIcon->SetActive(true);
    iconEnd = CallLaterInRealTime(this, duration, [this] { autosaveIcon->SetActive(false); });
}

void UIUtilityManager::InvisibleBlocker(float duration)
{
    Tweens::Cancel(blockerEnd);
    invisibleBlocker->SetActive(true);
    blockerEnd = CallLaterInRealTime(this, duration, [this] { invisibleBlocker->SetActive(false); });
}

void UIUtilityManager::PopUpText(const std::string& message, float duration, const Color& color)
{
    popUpTexts->Add(message, duration, color);
}
