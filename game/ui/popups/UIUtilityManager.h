#pragma once
#include "engine/scene/Managers.h"
#include "game/ui/popups/PopUpNotice.h"
#include "game/ui/popups/PopUpQuestion.h"
#include "game/ui/popups/PopUpTexts.h"
#include "game/ui/popups/ScreenFade.h"

/// What the game shows in between, wherever the player is: small windows that wait for her answer, fades, and why she
/// has to wait.
class UIUtilityManager : public Singleton<UIUtilityManager>
{
public:
    struct LoaderSettings
    {
        float duration = 10;            // seconds; below 0 it stays until DoneLoaderScreen
        std::string msgOnFullDuration;  // these come only when the time is over
        Callback<> onFullDuration;
        bool ignoreTimeScale = true;  // goes on while the game stands still, as below a window
    };

    void Describe(Description& description) override;

    void ShowPopUpWindow(const PopUpNotice::Settings& notice) { popUpWindow->Show(notice); }
    void ShowPopUpWindow2Btns(const PopUpQuestion::Settings& question) { popUpWindow2Btns->Ask(question); }
    void ShowPopUpWindowTextBox(const PopUpQuestion::TextBoxSettings& question) { popUpTextBox->AskForText(question); }

    void FadeTransition(const ScreenFade::Settings& wish) { fade->FadeTransition(wish); }
    void FadeInTransition(const ScreenFade::Settings& wish) { fade->FadeInTransition(wish); }
    void FadeOutTransition(const ScreenFade::Settings& wish) { fade->FadeOutTransition(wish); }

    bool StaysBlack() const { return fade->StaysBlack(); }  // until somebody fades out

    void StartLoaderScreen(const LoaderSettings& wish);  // in place of an earlier one
    void DoneLoaderScreen();
    static bool IsLoaderShown();
    void ShowAutoSaveIcon(float duration = 2);
    void PopUpText(const std::string& message, float duration = 2, const Color& color = {});

    // For buttons and clips.
    void InvisibleBlocker(float duration);  // in real time, nothing on the screen can be pressed
    void PopUpTextLanguage(const std::string& message) { PopUpText(message); }

protected:
    void OnSingletonReady() override;

private:
    void LeaveSceneBehind(const std::string& newScene);

    Ref<PopUpNotice> popUpWindow;
    Ref<PopUpQuestion> popUpWindow2Btns, popUpTextBox;
    Ref<ScreenFade> fade;
    Ref<PopUpTexts> popUpTexts;

    Ref<SceneObject> loaderScreen, autosaveIcon, invisibleBlocker;
    TweenId loaderEnd = 0, iconEnd = 0, blockerEnd = 0;
};
