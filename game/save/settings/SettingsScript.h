#pragma once
#include "engine/scene/Managers.h"
#include "game/ui/screens/OpenableMenu.h"

class OpenClosePopUp;

/// Where the player sets how the game looks, sounds and feels.
class SettingsScript : public SceneInstance<SettingsScript>, public OpenableMenu
{
public:
    void Describe(Description& description) override;
    void OpenMenu() override;
    void CloseMenu() override;  // and saves

private:
    Ref<OpenClosePopUp> screen;
};
