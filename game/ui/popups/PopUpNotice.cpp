/*
 * Shows a list of pages in one window and calls back after OK. Show stores the settings and resets
 * the page state, and from then on ShowPage derives everything visible from shown,
 * currPopUpPageIdx and pagesSeen. The arrows and the buttons' key handling end up in
 * NavigatePopUpContentPage or go through GetArrow, which picks the button for a direction.
 */
#include "game/ui/popups/PopUpNotice.h"

#include "engine/input/Input.h"
#include "engine/scene/Describe.h"
#include "engine/ui/Focus.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/PopUp.h"

DESCRIBE(PopUpWindowContent) { FIELDS(contentStringID, contentSubText, image); }
void PopUpNotice::Kind::Describe(Description& description) { FIELDS(titleStringID, titleColor, awning); }
DESCRIBE(PopUpNotice)
{
    FIELDS(kinds, textPage, picturePage, textAndPicturePage, previousButton, nextButton, okButton, hints);
    OPERATION(NavigatePopUpContentPage);
    OPERATION(PressOk);
}
DESCRIBE(NoticeButton) { Button::Describe(description); }

void PopUpNotice::Show(const Settings& settings)
{
    if (settings.contents.empty())
        return settings.OnOkBtnClicked();  // there is nothing to read
    shown = settings;
    currPopUpPageIdx = 0;
    pagesSeen.clear();

    // The type is an unchecked index, so kinds needs an entry for each of the four types.
    const Kind& kind = kinds[static_cast<int>(shown.type)];
    GetFrame().title = "<text=" + kind.titleStringID + ">";
    GetFrame().chalk = kind.titleColor;
    GetFrame().awning = kind.awning;
    for (const Ref<Button>& arrow : {previousButton, nextButton})
        arrow->object->SetActive(shown.contents.size() > 1);

    Open(shown.lockInputAndPauseGame);
    ShowPage();
}

void PopUpNotice::NavigatePopUpContentPage(bool isNext)
{
    const int pages = static_cast<int>(shown.contents.size());
    // Adds pages - 1 instead of taking 1 away, so the index never goes below 0: of three pages,
    // back from 0 gives (0 + 2) % 3 = 2.
    currPopUpPageIdx = (currPopUpPageIdx + (isNext ? 1 : pages - 1)) % pages;
    ShowPage();
}

void PopUpNotice::ShowPage()
{
    const PopUpWindowContent& page = shown.contents[currPopUpPageIdx];
    const bool hasText = !page.contentStringID.empty(), hasPicture = !page.image.empty();
    textPage->SetActive(!hasPicture);
    picturePage->SetActive(!hasText);
    textAndPicturePage->SetActive(hasText && hasPicture);
    for (auto* text : object->GetComponentsInChildren<LanguageText>())
        text->SetStringIDText(page.contentStringID, page.contentSubText);
    for (auto* image : object->GetComponentsInChildren<Image>())
        image->SetPicture(page.image);

    // A set, so going back to a page does not count it twice.
    pagesSeen.insert(currPopUpPageIdx);
    okButton->isInteractive = !shown.allPagesNeedToBeSeen || pagesSeen.size() == shown.contents.size();
    const bool isLast = currPopUpPageIdx + 1 == static_cast<int>(shown.contents.size());
    // The last page can be reached first by going back from page 0. If all must be seen, OK is
    // still off then, and the focus goes to the next arrow.
    Focus::Set(isLast && okButton->isInteractive ? okButton.Get() : nextButton.Get());
    hints->hints.clear();
    // With OK pressable but not in focus, its own key is worth a hint.
    if (!isLast && okButton->isInteractive)
        hints->hints.push_back({.action = okButton->action, .meaning = okButton->hint});
}

void PopUpNotice::PressOk()
{
    // Close comes first, or it would shut a notice that the callback has just shown here.
    Close();
    shown.OnOkBtnClicked();
}

bool NoticeButton::IsAskedFor() const
{
    const auto& notice = *object->GetComponentInParents<PopUpNotice>();
    // Compares addresses, so of all buttons in the notice only the arrow for the pressed direction
    // answers; OK never matches.
    const bool isItsPage = Input::WasPressedThisFrame("Page") && &notice.GetArrow(Input::GetValue("Page") > 0) == this;
    return isItsPage || Button::IsAskedFor();
}

bool NoticeButton::TakeStep(glm::ivec2 way)
{
    if (way.x == 0)
        return false;
    Button& arrow = object->GetComponentInParents<PopUpNotice>()->GetArrow(way.x > 0);
    if (arrow.IsRunning())
    {
        arrow.Press();
        arrow.Use();
    }
    // The step counts as taken even if the arrow is not running, as on a single page.
    return true;
}
