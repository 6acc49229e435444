/*
 * Puts a question with two answers, and hands the chosen one to the caller's callback once the
 * window is closed. Ask sets up everything from the settings it copies into asked. AskForText is
 * built on Ask: it wraps the caller's callback so that Yes passes on the written text, and then
 * adds the input.
 */
#include "game/ui/popups/PopUpQuestion.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "engine/ui/Focus.h"
#include "engine/ui/pieces/PopUp.h"

DESCRIBE(PopUpQuestion)
{
    FIELDS(content, input, yesButton, noButton, hints);
    OPERATION(PressYes);
    OPERATION(PressNo);
}

/// Callers choose strong colours; on the blackboard they are chalk.
static Color ChalkOf(const Color& color) { return color * 0.3f + ScreenColors::White * 0.7f; }

void PopUpQuestion::Ask(const Settings& question)
{
    asked = question;
    GetFrame().title = "<text=" + asked.titleStringID + ">";
    // Without a colour the title is plain white, since 0.3 and 0.7 of white make white again.
    GetFrame().chalk = ChalkOf(asked.titleColor.value_or(ScreenColors::White));
    content->SetStringIDText(asked.contentStringID, asked.contentSubText);
    yesButton->text = "<text=" + asked.yesBtnStringID + ">";
    noButton->text = "<text=" + asked.noBtnStringID + ">";
    hints->hints = {{.action = "Cancel", .meaning = noButton->text}};
    Open(asked.lockInputAndPauseGame);
    askedAt = Time::RealNow();
    Focus::Set(asked.beginsOnYes ? yesButton.Get() : noButton.Get());  // no changes nothing
}

void PopUpQuestion::AskForText(const TextBoxSettings& question)
{
    // Copies the callback, not the question, which may be gone by the time she answers; the text
    // is read only then.
    const auto tellText = [this, tell = question.OnOkBtnClicked] { tell(input->GetText()); };
    Ask({.titleStringID = question.titleStringID,
         .titleColor = question.titleColor,
         .contentStringID = question.contentStringID,
         .contentSubText = question.contentSubText,
         .OnYesBtnClicked = {this, tellText},
         .OnNoBtnClicked = question.OnCancelBtnClicked,
         .yesBtnStringID = question.okBtnStringID,
         .noBtnStringID = question.cancelBtnStringID,
         .lockInputAndPauseGame = question.lockInputAndPauseGame});
    // Has to follow Ask, which sets the text of yesButton used here, replaces the hints and gives
    // the focus to a button.
    input->SetText(question.inputFillText);
    input->hint = yesButton->text;
    hints->hints.insert(hints->hints.begin(), {.gamepadKey = "D-pad", .meaning = "<text=popup-hint-letters>"});
    Focus::Set(input.Get());
}

/// Whoever presses twice has meant what has asked.
void PopUpQuestion::PressYes()
{
    constexpr double untilRead = 0.3;
    // A press 0.2 s after the question opened is dropped, one after 0.4 s counts. PressNo has no
    // such wait.
    if (Time::RealNow() - askedAt < untilRead)
        return;
    Close();
    asked.OnYesBtnClicked();
}

void PopUpQuestion::PressNo()
{
    Close();
    asked.OnNoBtnClicked();
}
