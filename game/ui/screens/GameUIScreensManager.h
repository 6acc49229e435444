#pragma once
#include "engine/scene/Managers.h"
#include "game/core/GamePause.h"
#include "game/ui/screens/OpenableMenu.h"

/// Shows one full screen at a time, and the display of the scene while the game is played.
class GameUIScreensManager : public SingletonSceneSpecific<GameUIScreensManager>
{
public:
    void Describe(Description& description) override;

    void OpenScreen(OpenableMenu& screen, bool pause);  // does not ask whether another one is open
    void CloseCurrOpenedScreen();
    bool HasOpenScreen() const { return static_cast<bool>(currentScreen); }

    Ref<SceneObject> hudPanel, topRightButtons;
    Event<> OnPaused, OnUnpaused;

    bool IsPCShortcutDisabled = false;  // while the player writes

private:
    Ref<OpenableMenu> currentScreen;
    GamePause pause;
};
