/*
 * Opens the shop screen for its store, at once or by way of a one-time popup.
 */
#include "game/shop/OnTriggerShopScript.h"

#include "engine/scene/Describe.h"
#include "game/shop/LootboxStoreData.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "game/ui/screens/GameUIScreensManager.h"

DESCRIBE(OnTriggerShopScript)
{
    TriggerEventBaseClass::Describe(description);
    FIELDS(storeData, showOneTimePopup, oneTimePopupTypeEnum);
}

void OnTriggerShopScript::Execute()
{
    const Callback<> open(this, [this] { GameUIScreensManager::Instance()->OpenShopScreen(*storeData); });
    // The popup gets the same callback twice, so whichever of the two it calls, the store opens.
    if (showOneTimePopup)
        OneTimePopUpManagers::Instance()->TryShowPopUp(oneTimePopupTypeEnum, open, open);
    else
        open();
}
