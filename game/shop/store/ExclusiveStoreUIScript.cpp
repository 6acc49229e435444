/*
 * Shows one panel for the chosen tab, starting with the first whenever the store appears, and
 * saves the game when it closes.
 */
#include "game/shop/store/ExclusiveStoreUIScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Tabs.h"
#include "game/core/SwitchObjects.h"
#include "game/save/OfflineDataManager.h"

DESCRIBE(ExclusiveStoreUIScript)
{
    FIELDS(tabButtons, rightPanel);
    OPERATION(SwitchTab);
}

void ExclusiveStoreUIScript::OnEnabled() { tabButtons->Choose(0); }

void ExclusiveStoreUIScript::OnDisabled()
{
    // The save manager may already be gone.
    if (OfflineDataManager::HasInstance())
        OfflineDataManager::Instance()->SaveAllData();
}

void ExclusiveStoreUIScript::SwitchTab(int index)
{
    SwitchObjects(rightPanel, false);
    // The index has to be within rightPanel.
    rightPanel[index]->SetActive(true);
}
