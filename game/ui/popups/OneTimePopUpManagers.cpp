#include "game/ui/popups/OneTimePopUpManagers.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"

#include <algorithm>

DESCRIBE(OneTimePopUpContent) { FIELDS(type, allPagesNeedToBeSeenToClose, PopUpContent); }
DESCRIBE(OneTimePopUpManagers)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(popupsList);
    OPERATION(ShowPopUp);
}

void OneTimePopUpManagers::TryShowPopUp(OneTimePopUpType type, const Callback<>& onOkClicked,
                                        const Callback<>& onAlreadyShown) const
{
    const std::vector<int>& shown = OfflineDataManager::Instance()->oneTimePopUpShown;
    const auto popUp = std::ranges::find(popupsList, type, &OneTimePopUpContent::type);
    const bool isKnown = popUp == popupsList.end() || std::ranges::count(shown, static_cast<int>(type)) > 0;
    if (isKnown || SceneLoadManager::IsInLoading())  // it would go with the old scene
        return onAlreadyShown();

    NoteAsShown(type);
    UIUtilityManager::Instance()->ShowPopUpWindow({.type = PopUpWindowType::Tutorial,
                                                   .contents = popUp->PopUpContent,
                                                   .OnOkBtnClicked = onOkClicked,
                                                   .lockInputAndPauseGame = true,
                                                   .allPagesNeedToBeSeen = popUp->allPagesNeedToBeSeenToClose});
}

void OneTimePopUpManagers::ShowPopUp(OneTimePopUpType type)
{
    CallLater(this, 0.5f, [this, type] { TryShowPopUp(type); });  // no time passes while a screen is open
}

void OneTimePopUpManagers::NoteAsShown(OneTimePopUpType type)
{
    OfflineDataManager::Instance()->oneTimePopUpShown.push_back(static_cast<int>(type));
}
