/*
 * Opens and closes a small window through the OpenClosePopUp on its object and, if asked, holds a
 * pause until Close. While that pause is on, each frame settles anew whether the player is held.
 */
#include "game/ui/popups/PopUpWindow.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/PopUp.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>

DESCRIBE(PopUpWindow) {}

PopUp& PopUpWindow::GetFrame() const { return *object->GetComponentInChildren<PopUp>(/*alsoInactive*/ true); }

void PopUpWindow::Open(bool lockInputAndPauseGame)
{
    object->GetComponent<OpenClosePopUp>()->OpenMenu();
    // Without a GameManager the window opens all the same, but takes no pause, so IsAnyLocking
    // does not count it.
    if (lockInputAndPauseGame && GameManager::HasInstance())
        pause.Set(true);
}

/// Whoever frees the player meanwhile, such as a fade that ends, does not know of the window.
void PopUpWindow::OnFrame()
{
    if (pause.IsOn())
        GameInputManager::HoldOrFreePlayer();
}

void PopUpWindow::Close()
{
    object->GetComponent<OpenClosePopUp>()->CloseMenu();
    // Goes first, so that IsAnyLocking no longer counts this window when the player's hold is
    // settled.
    pause.Set(false);
    GameInputManager::HoldOrFreePlayer();
}

void PopUpWindow::CloseAll()
{
    for (PopUpWindow* window : GetRunning())
        if (window)
            window->Close();
}

bool PopUpWindow::IsAnyLocking()
{
    const auto locks = [](const PopUpWindow* window) { return window && window->pause.IsOn(); };
    return std::ranges::any_of(GetRunning(), locks);
}
