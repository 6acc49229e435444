/*
 * The tests click a button inside a panel while that panel opens and closes. Buy counts the click
 * and then closes the panel, so a second purchase could only happen during the closing.
 */
#include "engine/ui/Canvas.h"
#include "engine/ui/pieces/Button.h"
#include "game/ui/screens/OpenClosePopUp.h"
#include "tests/PlayerHands.h"

namespace
{
class Panel : public PlayedGame
{
protected:
    Panel()
    {
        // Game time stands still, so the panel has to move without it.
        Time::scale = 0;
        buy->text = "Buy";
        buy->OnClick.Add(buy, [this] { ++bought; });
        buy->OnClick.Add(question, &OpenClosePopUp::CloseMenu);
    }

    OpenClosePopUp* question =
        World::Instantiate(*World::GetTemplate("ui/PopUp"))->GetComponentInChildren<OpenClosePopUp>(true);
    Button* buy = World::AddObject("buy", question->object->FindChild("Frame"))->AddComponent<Button>();
    int bought = 0;
};

TEST_F(Panel, CannotBeUsedWhileItCloses)
{
    question->OpenMenu();
    Play(0.3f);
    EXPECT_EQ(question->object->GetComponent<Canvas>()->opacity, 1);
    player.ClickOn("Buy");
    EXPECT_EQ(buy->GetState(), PieceState::Idle);  // it fades as it was
    // The panel is still visible here, but neither click nor key may buy again.
    player.ClickOn("Buy");
    player.Press("Return");
    EXPECT_EQ(bought, 1);
    Play(0.1f);
    EXPECT_FALSE(question->object->IsActive());
}

TEST_F(Panel, StaysWhenItIsOpenedAgainWhileItCloses)
{
    question->OpenMenu();
    Play(0.3f);
    question->CloseMenu();
    Play(0.06f);
    // The panel is reopened halfway through closing, and the unfinished closing must not switch it
    // off later.
    question->OpenMenu();
    Play(0.5f);
    player.ClickOn("Buy");
    EXPECT_EQ(bought, 1);
}
}  // namespace
