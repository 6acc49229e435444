/*
 * Shows the main menu shortly after the start and runs its dialogs for language, reset and exit.
 * While no language has been confirmed yet, the language popup opens along with the menu. A reset
 * goes through a chain of callbacks: the text box asks for a keyword, a wrong word asks again, the
 * right one starts the loader screen, and the data is wiped when that has run its time. Settings
 * and damages live in OfflineDataManager, so the dropdown is filled from there before it is shown.
 */
#include "game/core/menu/MainMenuManager.h"

#include "engine/platform/GameWindow.h"
#include "engine/platform/Preferences.h"
#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/DropDown.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/popups/UIUtilityManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

DESCRIBE(MainMenuManager)
{
    FIELDS(mainMenuCanvas, popUpSelectLanguage, languageDropdown, resetKeyword, bgmAudioID);
    OPERATION(OpenLanguagePopUp);
    OPERATION(ConfirmLanguage);
    OPERATION(OpenResetAccountPopUp);
    OPERATION(OpenExitPopUp);
}

// Only whether this key exists is asked; the number stored under it is not read here.
static const char* const hasChosenLanguage = "HasSetLanguageFirstTime";

void MainMenuManager::OnStarted()
{
    constexpr float calm = 0.5f;  // seconds, in which only the canteen is seen
    AudioManager::Instance()->PlayBGM(bgmAudioID);
    CallLater(this, calm, [this] { ShowMainMenu(); });
    // Keeps the dropdown right when the language changes by another way than ConfirmLanguage.
    OfflineDataManager::Instance()->onLanguagedChanged.Add(this, [this] { ShowLanguage(); });
}

void MainMenuManager::ShowMainMenu()
{
    // Has to come before TellOfDamages, which returns at once while the canvas is inactive.
    mainMenuCanvas->SetActive(true);
    if (!Preferences::Has(hasChosenLanguage))
        OpenLanguagePopUp();
    TellOfDamages();
}

void MainMenuManager::TellOfDamages()
{
    if (!mainMenuCanvas->IsActive())
        return;  // she hears of them when it shows
    // The list is emptied on OK and not when the notice opens, so a call before that finds the
    // same damages again.
    const auto forget = [] { OfflineDataManager::Instance()->damages.clear(); };
    PopUpNotice::Settings notice{.type = PopUpWindowType::Alert, .OnOkBtnClicked = {this, forget}};
    for (const auto& [textID, keptAs] : OfflineDataManager::Instance()->damages)
        notice.contents.push_back({.contentStringID = {textID}, .contentSubText = {{"{file}", keptAs}}});
    UIUtilityManager::Instance()->ShowPopUpWindow(notice);
}

void MainMenuManager::ShowLanguage()
{
    languageDropdown->SetValue(static_cast<int>(OfflineDataManager::Instance()->languageUsed));
}

void MainMenuManager::OpenLanguagePopUp()
{
    // Sets the dropdown back to the language in use, so a choice that was not confirmed last time
    // does not linger.
    ShowLanguage();
    popUpSelectLanguage->OpenMenu();
}

void MainMenuManager::ConfirmLanguage()
{
    OfflineDataManager::Instance()->SetLanguageUsed(static_cast<Language>(languageDropdown->GetValue()));
    OfflineDataManager::Instance()->SaveAllData();
    // Written on confirming and not on opening: if the popup is left in another way, the next
    // start asks again.
    Preferences::SetNumber(hasChosenLanguage, 1);
    popUpSelectLanguage->CloseMenu();
}

void MainMenuManager::OpenResetAccountPopUp() { AskForKeyword("menu-reset-desc", ""); }

void MainMenuManager::AskForKeyword(const std::string& contentStringID, const std::string& written)
{
    UIUtilityManager::Instance()->ShowPopUpWindowTextBox({.titleStringID = "menu-reset-title",
                                                          .contentStringID = contentStringID,
                                                          .contentSubText = {{"{word}", resetKeyword}},
                                                          .inputFillText = written,
                                                          .OnOkBtnClicked = {this, &MainMenuManager::ResetSaveFile}});
}

void MainMenuManager::ResetSaveFile(const std::string& keyword)
{
    // The comparison is exact, upper and lower case included. What was typed goes back into the
    // box, so that it can be corrected.
    if (keyword != resetKeyword)
        return AskForKeyword("menu-reset-wrong-word", keyword);
    UIUtilityManager::Instance()->StartLoaderScreen(
        {.duration = 2, .onFullDuration = {this, &MainMenuManager::ResetAfterLoader}});
}

void MainMenuManager::ResetAfterLoader()
{
    OfflineDataManager::Instance()->ResetAllData(/*save*/ true);
    // Opened directly, because ShowMainMenu, which asks for the preference, runs only after the
    // start.
    OpenLanguagePopUp();
}

void MainMenuManager::OpenExitPopUp()
{
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns({.titleStringID = "menu-exit-title",
                                                        .contentStringID = "menu-exit-desc",
                                                        .OnYesBtnClicked = {this, GameWindow::RequestClose},
                                                        .yesBtnStringID = "menu-exit",
                                                        .noBtnStringID = "menu-exit-stay"});
}
