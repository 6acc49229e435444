/*
 * Looks up the explanation for a type, and opens it as a tutorial window unless the save already
 * lists that type. ShowPopUp puts a delay and a wait for the player in front of TryShowPopUp,
 * which checks the save only then, so of two pending requests for one type the second finds it
 * noted.
 */
#include "game/ui/popups/OneTimePopUpManagers.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/notify/PopupTextManager.h"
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
    // Holds the enum values as numbers, so a type put in before others would shift them: Respect
    // is 14 now.
    const std::vector<int>& shown = OfflineDataManager::Instance()->oneTimePopUpShown;
    const auto popUp = std::ranges::find(popupsList, type, &OneTimePopUpContent::type);
    // A type without an entry in popupsList counts as known, which also keeps popUp from being
    // dereferenced at the end of the list.
    const bool isKnown = popUp == popupsList.end() || std::ranges::count(shown, static_cast<int>(type)) > 0;
    if (isKnown || SceneLoadManager::IsInLoading())  // it would go with the old scene
        return onAlreadyShown();

    // Noted when it opens, not when OK is pressed. The return above comes first, so a type refused
    // during loading is not noted and can still come later.
    NoteAsShown(type);
    UIUtilityManager::Instance()->ShowPopUpWindow({.type = PopUpWindowType::Tutorial,
                                                   .contents = popUp->PopUpContent,
                                                   .OnOkBtnClicked = onOkClicked,
                                                   .lockInputAndPauseGame = true,
                                                   .allPagesNeedToBeSeen = popUp->allPagesNeedToBeSeenToClose});
}

void OneTimePopUpManagers::ShowPopUp(OneTimePopUpType type)
{
    const auto show = [this, type] { TryShowPopUp(type); };
    const auto showInTime = [this, show] { PopupTextManager::Instance()->WhenPlayerHasTime({this, show}); };
    CallLater(this, 0.5f, showInTime);  // a screen with rewards may open first
}

void OneTimePopUpManagers::NoteAsShown(OneTimePopUpType type)
{
    OfflineDataManager::Instance()->oneTimePopUpShown.push_back(static_cast<int>(type));
}
