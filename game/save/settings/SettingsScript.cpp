#include "game/save/settings/SettingsScript.h"

#include "engine/scene/Describe.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

DESCRIBE(SettingsScript)
{
    FIELDS(screen);
    OPERATION(OpenMenu);
}

void SettingsScript::OpenMenu() { screen->OpenMenu(); }

void SettingsScript::CloseMenu()
{
    screen->CloseMenu();
    OfflineDataManager::Instance()->SaveAllData({.collect = true});
}
