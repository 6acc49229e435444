/*
 * Checks which piece of the screen has the focus after keys, pointer moves, and windows that open
 * and close. Each test builds its pieces with Add from a corner and a size, plays a frame so that
 * the focus can settle, and then compares the name from GetFocus. The numbers matter, as the
 * nearest piece, the topmost one and the scrolled distance all follow from them.
 */
#include "engine/ui/ScrollView.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Curtain.h"
#include "tests/engine/ui/ScreenUse.h"

namespace
{
using ScreenFocus = ScreenUse;

TEST_F(ScreenFocus, GoesToTheNearestPieceAndStopsAtTheEdge)
{
    // a b c
    // d e f    and a wide one below
    for (int i = 0; i < 6; ++i)
        Add<Button>(std::string(1, static_cast<char>('a' + i)), {300 + i % 3 * 110, 700 - i / 3 * 110}, {100, 100});
    // Reaches from 250 to 670, below the whole row. Its middle at 460 is also that of e, which is
    // why Up leads from here to e and not back to f.
    Add<Button>("wide", {250, 400}, {420, 84});
    PlayFrame();
    EXPECT_EQ(GetFocus(), "a");

    // Each step starts where the last one ended. A press towards an edge with nothing beyond
    // leaves the focus where it is.
    const struct
    {
        const char* key;
        const char* focus;
    } steps[] = {{"Right", "b"},   {"Right", "c"}, {"Right", "c"}, {"Down", "f"}, {"Down", "wide"},
                 {"Down", "wide"}, {"Up", "e"},    {"Left", "d"},  {"Up", "a"},   {"Up", "a"}};
    for (const auto& step : steps)
    {
        player.Press(step.key);
        EXPECT_EQ(GetFocus(), step.focus) << step.key;
    }
    // Lies within c, which covers 520 to 620 and 700 to 800, so pointing moves the focus as well
    // as keys do.
    player.Point({570, 740});
    EXPECT_EQ(GetFocus(), "c");
    PlayerHands().Press("Left");  // so fast, or in so long a frame, that it is up again
    PlayFrame();
    EXPECT_EQ(GetFocus(), "b");
}

TEST_F(ScreenFocus, IsOnTheTopmostScreenAndComesBack)
{
    int sold = 0;
    Add<Button>("other", {100, 300}, {200, 84});
    Button* const sell = Add<Button>("sell", {100, 100}, {200, 84});
    // Without this the button "other", which was added first and lies higher, would be a candidate
    // too.
    sell->isFirstFocus = true;
    sell->OnClick.Add(sell, [&] { ++sold; });
    auto* const question = Add<Element>("question", {0, 0}, {1920, 1080});
    question->object->SetActive(false);
    // Covers the whole screen and is added before the two answers, so it lies over "sell" but
    // under them.
    Add<Curtain>("curtain", {0, 0}, {1920, 1080}, question);
    Add<Button>("no", {700, 100}, {200, 84}, question);
    Add<Button>("yes", {1000, 100}, {200, 84}, question);
    PlayFrame();
    EXPECT_EQ(GetFocus(), "sell");
    player.Press("Return");
    EXPECT_EQ(sold, 1);

    question->object->SetActive(true);
    PlayFrame();
    EXPECT_EQ(GetFocus(), "no");
    // "sell" must not be reached from here, although it is still active below the curtain.
    player.Press("Left");
    EXPECT_EQ(GetFocus(), "no");
    player.Press("Right");
    EXPECT_EQ(GetFocus(), "yes");
    player.Press("Return");
    // This point lies on "sell", but the curtain is in between, so nothing more is sold.
    player.Click({200, 140});
    EXPECT_EQ(sold, 1);

    question->object->SetActive(false);
    PlayFrame();
    EXPECT_EQ(GetFocus(), "sell");
    question->object->SetActive(true);
    PlayFrame();
    // "yes" had the focus last, but a window that opens again begins anew.
    EXPECT_EQ(GetFocus(), "no");
}

TEST_F(ScreenFocus, ScrollsListsAlongAndMovesToTheNeighbourOfWhatIsGone)
{
    auto* const list = Add<ScrollView>("list", {100, 100}, {400, 300});
    auto* const lines = Add<Element>("lines", {0, -300}, {400, 600}, list);
    for (int i = 0; i < 6; ++i)
        Add<Button>("line" + std::to_string(i), {0, 500 - i * 100}, {400, 90}, lines);
    PlayFrame();
    // line4 begins 200 below the lower edge of the list, so the focus can only be seen if the list
    // scrolls along.
    for (int i = 0; i < 4; ++i)
        player.Press("Down");
    EXPECT_EQ(GetFocus(), "line4");
    EXPECT_GE(Focus::Get()->object->GetPosition().y, 100);
    // The list shows heights 100 to 400 and a line is 90 high, so up to 310 it is seen whole.
    EXPECT_LE(Focus::Get()->object->GetPosition().y, 310);

    World::Destroy(Focus::Get()->object);
    PlayFrame();
    // Both neighbours are equally far from the gap, so either is right.
    EXPECT_TRUE(GetFocus() == "line3" || GetFocus() == "line5") << GetFocus();
}

TEST_F(ScreenFocus, IsWhereAWindowWantsItEachTimeThatItOpens)
{
    auto* const window = Add<Element>("window", {0, 0}, {1920, 1080});
    Button* const back = Add<Button>("back", {100, 100}, {100, 84}, window);
    Button* const ok = Add<Button>("ok", {300, 100}, {100, 84}, window);
    Button* const next = Add<Button>("next", {500, 100}, {100, 84}, window);
    Focus::Set(ok);
    Play(0.1f);
    EXPECT_EQ(GetFocus(), "ok");
    window->object->SetActive(false);
    Play(0.1f);

    ok->isInteractive = back->isInteractive = next->isInteractive = false;
    window->object->SetActive(true);
    // At this moment no button can take the focus. The wish has to be kept until "next" becomes
    // interactive, and must then win over "back".
    Focus::Set(next);
    Play(0.1f);
    back->isInteractive = next->isInteractive = true;  // when it has come up
    Play(0.1f);
    EXPECT_EQ(GetFocus(), "next");
}

TEST_F(ScreenFocus, ShowsAllOfTheCardThatItsPieceLiesOn)
{
    auto* const list = Add<ScrollView>("list", {100, 100}, {400, 300});
    auto* const cards = Add<Element>("cards", {0, -300}, {400, 600}, list);
    for (int i = 0; i < 3; ++i)
    {
        // The button sits at the top of its card. Scrolling only until the button shows would cut
        // off the 130 units of card below it.
        auto* const card = Add<Element>("card", {0, 400 - i * 200}, {400, 190}, cards);
        Add<Button>("button" + std::to_string(i), {300, 130}, {60, 60}, card);
    }
    PlayFrame();
    player.Press("Down");
    player.Press("Down");
    EXPECT_EQ(GetFocus(), "button2");
    EXPECT_GE(Focus::Get()->object->GetParent()->GetPosition().y, 100) << "its lower edge";
}

TEST_F(ScreenFocus, OnePressOfAKeyUsesOnlyThePieceOnTop)
{
    std::string used;
    const auto add = [&](const char* action, float height)
    {
        auto* const button = Add<Button>("button", {100, height}, {200, 84});
        button->action = action;
        button->OnClick.Add(button, [&used, action] { used += action; });
    };
    // Both buttons are active and would answer the same key. The one added later lies on top and
    // uses up the press, so "Menu" stays silent.
    add("Menu", 300);  // both are Esc
    add("Cancel", 100);
    PlayFrame();
    player.Press("Escape");
    EXPECT_EQ(used, "Cancel");
}

TEST_F(ScreenFocus, KeysMeantForWalkingDoNotMoveIt)
{
    canvas->object->SetActive(false);
    Add<Button>("a", {100, 300}, {200, 84});
    Add<Button>("b", {100, 100}, {200, 84});
    // The key is down before the screen appears and is held for a second after it. Only a new
    // press may move the focus from a to b.
    player.Hold("Down");
    Play(1);
    canvas->object->SetActive(true);
    Play(1);
    EXPECT_EQ(GetFocus(), "a");
}
}  // namespace
