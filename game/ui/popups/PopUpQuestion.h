#pragma once
#include "engine/base/Callback.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/KeyHints.h"
#include "engine/ui/pieces/TextInput.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/popups/PopUpWindow.h"

#include <optional>

/// Asks the player something that she answers with yes or no, or in writing.
class PopUpQuestion : public PopUpWindow
{
public:
    // The answers come when the window has closed. Those of a question that another one replaces never come.
    struct Settings
    {
        std::string titleStringID;
        std::optional<Color> titleColor;
        std::string contentStringID;
        std::vector<SubstituteText> contentSubText;
        Callback<> OnYesBtnClicked, OnNoBtnClicked;
        std::string yesBtnStringID = "general_ok", noBtnStringID = "general_no";
        bool beginsOnYes = false;  // for what she has just chosen, and has read what it costs
        bool lockInputAndPauseGame = false;
    };
    struct TextBoxSettings
    {
        std::string titleStringID;
        std::optional<Color> titleColor;
        std::string contentStringID;
        std::vector<SubstituteText> contentSubText;
        std::string inputFillText;             // stands there at first
        Callback<std::string> OnOkBtnClicked;  // gets what she has written
        Callback<> OnCancelBtnClicked;
        std::string okBtnStringID = "general_ok", cancelBtnStringID = "general-cancel";
        bool lockInputAndPauseGame = false;
    };

    void Describe(Description& description) override;

    void Ask(const Settings& question);
    void AskForText(const TextBoxSettings& question);
    void PressYes();
    void PressNo();

private:
    Ref<LanguageText> content;
    Ref<TextInput> input;  // if she writes
    Ref<Button> yesButton, noButton;
    Ref<KeyHints> hints;
    Settings asked;
    double askedAt = 0;  // in real time
};
