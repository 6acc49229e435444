#pragma once
#include "engine/scene/Managers.h"

class DropDown;
class OpenClosePopUp;

/// The menu in which every run of the game begins.
class MainMenuManager : public SceneInstance<MainMenuManager>
{
public:
    void Describe(Description& description) override;

    void TellOfDamages();  // of what is stored, if there are any

    // For buttons.
    void OpenLanguagePopUp();
    void ConfirmLanguage();
    void OpenResetAccountPopUp();
    void OpenExitPopUp();

protected:
    void OnStarted() override;

private:
    void ShowMainMenu();
    void ShowLanguage();
    void AskForKeyword(const std::string& contentStringID, const std::string& written);
    void ResetSaveFile(const std::string& keyword);
    void ResetAfterLoader();

    Ref<SceneObject> mainMenuCanvas;
    Ref<OpenClosePopUp> popUpSelectLanguage;
    Ref<DropDown> languageDropdown;  // its options are those of Language
    std::string resetKeyword;        // must be typed before everything is given up
    std::string bgmAudioID;
};
