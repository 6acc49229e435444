/*
 * Opens the game's screens and keeps the open ones in openScreens, the topmost at the back.
 * Screens such as the map or the inventory go through OpenFirst, which refuses while another is
 * open or the player is not playing. Rewards, the shop, the settings and the control setup use
 * OpenScreen directly and can lie above others. CloseCurrOpenedScreen takes the top one away, and
 * gives input and time back once none is left. The way to the main menu leads through
 * PlacedObjectStorage and a save.
 */
#include "game/ui/screens/GameUIScreensManager.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/KeyCap.h"
#include "game/activities/board/MadingUIScreen.h"
#include "game/activities/photo/PhotoModeUI.h"
#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/inventory/PlacedObjectStorage.h"
#include "game/inventory/ui/InventoryUIScript.h"
#include "game/map/MapScreenScript.h"
#include "game/player/layout/ControlSetupMenu.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/settings/SettingsScript.h"
#include "game/shop/GenericShopLootboxScript.h"
#include "game/ui/screens/ClaimRewardScript.h"
#include "game/ui/screens/MoneyHUDDisplayScript.h"
#include "game/ui/screens/OpenClosePopUp.h"
#include "game/ui/widgets/UIMinigameRewardInfo.h"

#include <algorithm>

DESCRIBE(GameUIScreensManager)
{
    SingletonSceneSpecific::Describe(description);
    FIELDS(pausePanel, inventoryScreen, mapScreen, questLogScreen, achievementScreen, petScreen, exclusiveScreen,
           hudPanel, topRightButtons, minimap, moneyDisplayHUD, minigameRewardInfo, settingsScreen, controlSetupMenu,
           claimRewardScreen, lootboxScreen, photoScreen, madingUIScreen, OnPaused, OnUnpaused);
    OPERATION(CloseCurrOpenedScreen);
    OPERATION(OpenPauseScreen);
    OPERATION(OpenInventoryScreen);
    OPERATION(OpenMapScreen);
    OPERATION(OpenQuestLogScreen);
    OPERATION(OpenAchievementScreen);
    OPERATION(OpenPetScreen);
    OPERATION(OpenExclusiveScreen);
    OPERATION(OpenPhotoScreen);
    OPERATION(OpenSettingsScreen);
    OPERATION(OpenCustomizeControlMenu);
    OPERATION(ManualSaveBtn);
    OPERATION(MainMenu);
}

void GameUIScreensManager::OpenScreen(OpenableMenu& screen, bool pausesGame)
{
    GameInputManager::Instance()->SetInUIPanel(true);
    screen.OpenMenu();
    if (std::ranges::count(openScreens, Ref(&screen)) == 0)  // else it stays below what covers it
        openScreens.push_back(&screen);
    // A further screen finds the pause on and leaves it as it is, so OnPaused comes once for a
    // whole stack.
    if (!pausesGame || pause.IsOn())
        return;
    pause.Set(true);
    OnPaused.Raise();
}

void GameUIScreensManager::CloseCurrOpenedScreen()
{
    if (openScreens.empty())
        return;
    const Ref<OpenableMenu> closed = openScreens.back();
    // Taken off before CloseMenu runs, so that nothing called from there finds this screen in the
    // list any more.
    openScreens.pop_back();
    if (closed)  // it may have gone with an object that it belonged to
        closed->CloseMenu();
    // With the settings above the pause panel, the first close leaves the panel open, and the game
    // stays paused until the second.
    if (!openScreens.empty())
        return;
    GameInputManager::Instance()->SetInUIPanel(false);
    pause.Set(false);
    OnUnpaused.Raise();
}

void GameUIScreensManager::SetButtonsShown(bool isShown)
{
    topRightButtons->SetActive(isShown);
    minimap->isInteractive = isShown;
    // The search includes inactive objects, because a call with false has switched the key cap off
    // and the next call with true has to find it again.
    minimap->object->GetComponentInChildren<KeyCap>(/*alsoInactive*/ true)->object->SetActive(isShown);
}

/// Not over a talk, a fade or a journey that has begun in the same moment.
void GameUIScreensManager::OpenFirst(OpenableMenu& screen, const std::string& sound)
{
    if (HasOpenScreen() || !GameInputManager::IsPlaying())
        return;
    OpenScreen(screen, /*pausesGame*/ true);
    AudioManager::Instance()->PlaySFX(sound);
}

void GameUIScreensManager::OpenPauseScreen() { OpenFirst(*pausePanel, "Open Menu"); }
void GameUIScreensManager::OpenMapScreen() { OpenFirst(*mapScreen->screen, "Open map"); }
void GameUIScreensManager::OpenQuestLogScreen() { OpenFirst(*questLogScreen, "Open map"); }
void GameUIScreensManager::OpenAchievementScreen() { OpenFirst(*achievementScreen, "Open Achievement"); }
void GameUIScreensManager::OpenPetScreen() { OpenFirst(*petScreen, "Open Menu"); }
void GameUIScreensManager::OpenExclusiveScreen() { OpenFirst(*exclusiveScreen, "Open Exclusive"); }
void GameUIScreensManager::OpenPhotoScreen() { OpenFirst(*photoScreen, "click"); }
void GameUIScreensManager::OpenInventoryScreen() { OpenInventoryBeside(nullptr); }
void GameUIScreensManager::OpenChestScreen(Chest& chest) { OpenInventoryBeside(&chest); }

void GameUIScreensManager::OpenInventoryBeside(Chest* chest)
{
    // OpenFirst checks this too, but only after openChest is set. Without the check here, an
    // inventory that is open would get another chest.
    if (HasOpenScreen())
        return;
    // Set before the screen opens. The plain inventory passes null, so that the chest of an
    // earlier visit does not stay.
    inventoryScreen->openChest = chest;
    OpenFirst(*inventoryScreen->object->GetComponent<OpenClosePopUp>(), "Open inventory");
}

void GameUIScreensManager::OpenMadingScreen(MadingInteractionScript& board)
{
    // Checked before SetUI for the same reason: the board on show must not change when OpenFirst
    // is going to refuse.
    if (HasOpenScreen())
        return;
    madingUIScreen->SetUI(board);
    OpenFirst(*madingUIScreen->object->GetComponent<OpenClosePopUp>(), "click");
}

void GameUIScreensManager::OpenRewardScreen(const std::vector<RewardData>& rewards,
                                            const std::vector<RewardData>& forFilm)
{
    // Opens above whatever is there, in play or not. If it is open already, OpenScreen does not
    // list it twice, SetReward adds the new rewards to the old ones, and OfferRewardedAds replaces
    // the earlier offer.
    OpenScreen(*claimRewardScreen->object->GetComponent<OpenClosePopUp>(), /*pausesGame*/ true);
    claimRewardScreen->SetReward(rewards);
    claimRewardScreen->OfferRewardedAds(forFilm);
}

void GameUIScreensManager::OpenShopScreen(const LootboxStoreData& store)
{
    if (!HasOpenScreen())  // else the store has sparkled already
        AudioManager::Instance()->PlaySFX("Open Exclusive");
    AudioManager::Instance()->PlaySFX("Open Shop");
    OpenScreen(*lootboxScreen->object->GetComponent<OpenClosePopUp>(), /*pausesGame*/ true);
    lootboxScreen->OpenShop(store);
}

void GameUIScreensManager::OpenSettingsScreen()
{
    AudioManager::Instance()->PlaySFX("click");
    // OpenFirst would refuse while the pause panel is open. This way the settings lie above it,
    // and closing them leads back to it.
    OpenScreen(*settingsScreen, /*pausesGame*/ true);
}

void GameUIScreensManager::OpenCustomizeControlMenu() { OpenScreen(*controlSetupMenu, /*pausesGame*/ true); }

void GameUIScreensManager::ReadSave(OfflineDataManager& save)
{
    controlSetupMenu->LoadControl(save.controlBtnSaveDataList);
}

void GameUIScreensManager::ManualSaveBtn()
{
    // The save below does not depend on a GameManager; without one, there is just no timer to
    // reset.
    if (GameManager::HasInstance())
        GameManager::Instance()->ResetAutoSaveTimer();
    OfflineDataManager::Instance()->ManualSave();
}

void GameUIScreensManager::MainMenu()
{
    // Nothing is saved yet. SaveAndGoToMainMenu goes along as a callback, so both the save and the
    // journey wait until it is called.
    PlacedObjectStorage::LeaveScene("popup-ground-item-main-menu-warning-desc",
                                    {this, &GameUIScreensManager::SaveAndGoToMainMenu});
}

void GameUIScreensManager::SaveAndGoToMainMenu()
{
    // Comes before the journey, which leaves the scene whose state is to be saved.
    OfflineDataManager::Instance()->SaveAllData({.showIcon = true});
    SceneLoadManager::Instance()->GoToMainMenu();
}
