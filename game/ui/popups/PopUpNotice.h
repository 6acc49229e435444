#pragma once
#include "engine/base/Callback.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/KeyHints.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/popups/PopUpWindow.h"

#include <set>

enum class PopUpWindowType
{
    Notice,
    Alert,
    Success,
    Tutorial
};

/// A page: a text, a picture, or both side by side.
struct PopUpWindowContent
{
    TextID contentStringID;
    std::vector<SubstituteText> contentSubText;
    std::string image;

    void Describe(Description& description);
};

/// Tells the player something, on one page or several.
class PopUpNotice : public PopUpWindow
{
public:
    struct Settings
    {
        PopUpWindowType type = PopUpWindowType::Notice;
        std::vector<PopUpWindowContent> contents;
        Callback<> OnOkBtnClicked;  // comes when the window has closed
        bool lockInputAndPauseGame = false;
        bool allPagesNeedToBeSeen = false;  // before OK can be pressed
    };

    void Describe(Description& description) override;

    void Show(const Settings& settings);  // in place of what it shows now, whose OK never comes
    void NavigatePopUpContentPage(bool isNext);
    void PressOk();

    Button& GetArrow(bool isNext) const { return isNext ? *nextButton : *previousButton; }

private:
    /// The look of a type.
    struct Kind
    {
        TextID titleStringID;
        Color titleColor;
        Look awning;

        void Describe(Description& description);
    };

    void ShowPage();

    std::vector<Kind> kinds;  // in the order of PopUpWindowType
    Ref<SceneObject> textPage, picturePage, textAndPicturePage;
    Ref<Button> previousButton, nextButton, okButton;
    Ref<KeyHints> hints;

    Settings shown;
    int currPopUpPageIdx = 0;
    std::set<int> pagesSeen;
};

/// A button of a notice. Whichever has the focus, left and right turn the pages, and so do the keys for that.
class NoticeButton : public Button
{
public:
    void Describe(Description& description) override;
    bool IsAskedFor() const override;
    bool TakeStep(glm::ivec2 way) override;
};
