#pragma once
#include "engine/scene/Managers.h"
#include "game/core/GamePause.h"
#include "game/save/SaveParts.h"
#include "game/ui/screens/OpenableMenu.h"

class Button;
class Chest;
class ClaimRewardScript;
class ControlSetupMenu;
class GenericShopLootboxScript;
class InventoryUIScript;
class LootboxStoreData;
class MadingInteractionScript;
class MadingUIScreen;
class MapScreenScript;
class MoneyHUDDisplayScript;
class OpenClosePopUp;
class PhotoModeUI;
class SettingsScript;
class UIMinigameRewardInfo;
struct RewardData;

/// Shows full screens, and the display of the scene while the game is played.
class GameUIScreensManager : public SingletonSceneSpecific<GameUIScreensManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    void OpenScreen(OpenableMenu& screen, bool pausesGame);  // over the one that is open, if there is one
    void CloseCurrOpenedScreen();                            // back to the one below
    static bool HasOpenScreen() { return HasInstance() && !Instance()->openScreens.empty(); }
    void SetButtonsShown(bool isShown);  // those that open screens; the small map stays, but leads to no large one

    // For buttons.
    void OpenPauseScreen();
    void OpenInventoryScreen();
    void OpenMapScreen();
    void OpenQuestLogScreen();
    void OpenAchievementScreen();
    void OpenPetScreen();
    void OpenExclusiveScreen();  // the surprise store
    void OpenPhotoScreen();
    void OpenSettingsScreen();        // over the pause screen
    void OpenCustomizeControlMenu();  // over the settings
    void ManualSaveBtn();
    void MainMenu();

    void OpenChestScreen(Chest& chest);
    void OpenMadingScreen(MadingInteractionScript& board);
    void OpenShopScreen(const LootboxStoreData& store);  // over another screen, too

    /// What is hers already, and what she can have for watching a film.
    void OpenRewardScreen(const std::vector<RewardData>& rewards, const std::vector<RewardData>& forFilm = {});

    Ref<SceneObject> hudPanel, topRightButtons;
    Ref<Button> minimap;
    Ref<MoneyHUDDisplayScript> moneyDisplayHUD;
    Ref<UIMinigameRewardInfo> minigameRewardInfo;
    Ref<SettingsScript> settingsScreen;
    Ref<ControlSetupMenu> controlSetupMenu;
    Event<> OnPaused, OnUnpaused;

    void ReadSave(OfflineDataManager& save) override;

private:
    void OpenFirst(OpenableMenu& screen, const std::string& sound);  // unless another one is open
    void OpenInventoryBeside(Chest* chest);
    void SaveAndGoToMainMenu();

    Ref<OpenClosePopUp> pausePanel, questLogScreen, achievementScreen, petScreen, exclusiveScreen;
    Ref<InventoryUIScript> inventoryScreen;
    Ref<MapScreenScript> mapScreen;
    Ref<PhotoModeUI> photoScreen;
    Ref<MadingUIScreen> madingUIScreen;
    Ref<ClaimRewardScript> claimRewardScreen;
    Ref<GenericShopLootboxScript> lootboxScreen;
    std::vector<Ref<OpenableMenu>> openScreens;  // the last one is on top
    GamePause pause;
};
