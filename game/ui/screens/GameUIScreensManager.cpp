#include "game/ui/screens/GameUIScreensManager.h"

#include "engine/scene/Describe.h"
#include "game/core/GameInputManager.h"

DESCRIBE(GameUIScreensManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(hudPanel, topRightButtons, OnPaused, OnUnpaused);
    OPERATION(CloseCurrOpenedScreen);
}

void GameUIScreensManager::OpenScreen(OpenableMenu& screen, bool pausesGame)
{
    GameInputManager::Instance()->SetInUIPanel(true);
    screen.OpenMenu();
    currentScreen = &screen;
    if (!pausesGame)
        return;
    pause.Set(true);
    OnPaused.Raise();
}

void GameUIScreensManager::CloseCurrOpenedScreen()
{
    if (!currentScreen)
        return;
    currentScreen->CloseMenu();
    currentScreen = nullptr;
    GameInputManager::Instance()->SetInUIPanel(false);
    pause.Set(false);
    OnUnpaused.Raise();
}
