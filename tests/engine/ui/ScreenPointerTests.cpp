/*
 * Checks which piece hears a pointer, and in what order, when the player clicks, drags or touches.
 * Boxes from AddWatched carry a Witness that writes into the fixture's diary, while buttons raise
 * the fixture's click counter. Pieces are added first and a frame is played before the player
 * points at them. Further tests cover scrolling, what lies on top, groups that fade or switch off,
 * and the wider reach of buttons on a phone.
 */
#include "engine/data/Describe.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Button.h"
#include "tests/engine/ui/ScreenUse.h"

namespace
{
/// Writes down what pointers do on its object.
struct Witness : Component, PointerListener
{
    bool ListensFor(PointerMoment moment) override
    {
        using enum PointerMoment;
        // Other moments stay out of the diary, so the expected strings need not list them.
        return moment == Down || moment == Click || moment == BeginDrag || moment == Drop || moment == EndDrag;
    }
    void Hear(PointerMoment moment, const Pointer&) override
    {
        *diary += object->name + '-' + NameOfValue(moment) + ' ';
    }

    // Belongs to the fixture. Hear writes through it without a check, so it must be set before the
    // first pointer moment.
    std::string* diary = nullptr;
};

class ScreenPointers : public ScreenUse
{
protected:
    Box* AddWatched(const std::string& name, glm::vec2 corner)
    {
        Box* const box = Add<Box>(name, corner, {100, 100});
        box->object->AddComponent<Witness>()->diary = &diary;
        return box;
    }
    // Call it once for a button: a further call adds a second listener, and then one click counts
    // twice.
    int CountClicks(Button& button)
    {
        button.OnClick.Add(canvas, [this] { ++clicks; });
        return clicks;
    }

    std::string ReadDiary() { return std::exchange(diary, {}); }

    std::string diary;
    int clicks = 0;
};

TEST_F(ScreenPointers, ADragIsNoClickAndDropsBeforeItEnds)
{
    AddWatched("bag", {100, 100});
    AddWatched("chest", {400, 100});
    PlayFrame();
    player.Click({150, 150});
    EXPECT_EQ(ReadDiary(), "bag-Down bag-Click ");
    // The drop goes to the chest, which lies under the pointer, and the end of the drag to the
    // bag, where it began. No click follows.
    player.Drag({150, 150}, {450, 150});
    EXPECT_EQ(ReadDiary(), "bag-Down bag-BeginDrag chest-Drop bag-EndDrag ");
    player.Drag({150, 150}, {150, 190});  // back where it began
    EXPECT_EQ(ReadDiary(), "bag-Down bag-BeginDrag bag-Drop bag-EndDrag ");
    // Five units are still a click, whereas the 40 units above were a drag although they ended on
    // the same box.
    player.Drag({150, 150}, {155, 150});  // a hand that trembles
    EXPECT_EQ(ReadDiary(), "bag-Down bag-Click ");
}

TEST_F(ScreenPointers, DraggingAListDoesNotPressWhatLiesOnIt)
{
    auto* const list = Add<ScrollView>("list", {100, 100}, {400, 300});
    // The lines are 600 high in a window of 300. A corner at -300 lines up their upper edges,
    // which is position 1, and puts the button at 100 - 300 + 400 = 200.
    auto* const lines = Add<Element>("lines", {0, -300}, {400, 600}, list);
    auto* const line = Add<Button>("line", {0, 400}, {400, 100}, lines);
    line->OnClick.Add(canvas, [this] { ++clicks; });
    PlayFrame();
    EXPECT_EQ(list->GetPosition(), glm::vec2(0, 1));

    player.Point({300, 250});
    player.Hold("Mouse/Left");
    player.Point({300, 300});
    player.Point({300, 350});
    // The pointer went up by 100, from 250 to 350, and took the button along from 200 to 300.
    EXPECT_NEAR(line->object->GetPosition().y, 300, 0.1f);
    player.LetGo("Mouse/Left");
    EXPECT_EQ(clicks, 0);
    // The glide runs although ScreenUse sets Time::scale to 0.
    Play(2);  // it glides on
    EXPECT_EQ(list->GetPosition(), glm::vec2(0, 0));
    // At position 0 the button reaches from 500 to 600, but the list ends at 400, so a click at
    // 550 hits nothing.
    player.Click({300, 550});  // scrolled away, and cut off
    EXPECT_EQ(clicks, 0);
    list->SetPosition({0, 1});
    PlayFrame();
    player.Click({300, 250});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScreenPointers, TheTopmostCatchesThemUnlessItLetsThemThrough)
{
    auto* const button = Add<Button>("button", {100, 100}, {200, 100});
    button->OnClick.Add(canvas, [this] { ++clicks; });
    auto* const cover = Add<Box>("cover", {0, 0}, {1000, 1000});
    // Plays a frame after a change and before the click, and sets the counter back so that the
    // results don't add up.
    const auto clicksNow = [&]
    {
        PlayFrame();
        player.Click({200, 150});
        return std::exchange(clicks, 0);
    };
    EXPECT_EQ(clicksNow(), 0);
    cover->ignoresPointer = true;
    EXPECT_EQ(clicksNow(), 1);
    cover->ignoresPointer = false;
    // The first sibling is painted first, so the cover now lies beneath the button.
    cover->object->SetSiblingIndex(0);
    EXPECT_EQ(clicksNow(), 1);
    canvas->isInteractive = false;
    EXPECT_EQ(clicksNow(), 0);
    canvas->isInteractive = true;
    canvas->opacity = 0;
    EXPECT_EQ(clicksNow(), 0);
}

TEST_F(ScreenPointers, GroupsFadeAndSwitchOffWhatIsOnThem)
{
    auto* const group = Add<Element>("group", {0, 0}, {500, 500});
    auto* const button = Add<Button>("button", {100, 100}, {200, 100}, group);
    auto* const area = Add<Box>("area", {0, 0}, {50, 50}, button);
    group->opacity = button->opacity = 0.5f;
    group->isInteractive = false;
    PlayFrame();
    // The area is painted last, so the last vertex is its own, and it takes on both opacities
    // above it: 0.5 * 0.5 = 0.25.
    EXPECT_FLOAT_EQ(canvas->Paint().Vertices().back().color.a, 0.25f);
    EXPECT_EQ(button->GetState(), PieceState::Disabled);
    EXPECT_EQ(GetFocus(), "none");
    area->object->SetActive(false);
    group->isInteractive = true;
    PlayFrame();
    EXPECT_EQ(button->GetState(), PieceState::Focused);
}

TEST_F(ScreenPointers, EachFingerPressesForItself)
{
    AddWatched("left", {100, 100});
    AddWatched("right", {400, 100});
    PlayFrame();
    player.Touch(1, {150, 150});
    player.Touch(2, {450, 150});
    player.Lift(1, {150, 150});
    // The second finger has left its box, which makes it a drag. At 700 there is no box, so no
    // drop is written.
    player.Lift(2, {700, 150});  // slid off
    EXPECT_EQ(ReadDiary(), "left-Down right-Down left-Click right-BeginDrag right-EndDrag ");
}

TEST_F(ScreenPointers, AThumbNeedNotHitASmallButtonExactly)
{
    Platform::isPhone = true;
    SetWindow({1707, 960});
    auto* const button = Add<Button>("button", {100, 100}, {60, 60});
    PlayFrame();
    // The clicks are a running total, so the second and third tap must add none. On a phone a
    // button thus reaches at least 18 but less than 22 units beyond its edge. The last case also
    // leaves Platform::isPhone false.
    const struct
    {
        float beside;
        bool isPhone;
        int clicks;
    } taps[] = {{18, true, 1}, {22, true, 1}, {18, false, 1}};
    CountClicks(*button);
    for (const auto& [beside, isPhone, clicksSoFar] : taps)
    {
        Platform::isPhone = isPhone;
        player.Touch(1, {100 - beside, 130});
        player.Lift(1, {100 - beside, 130});
        EXPECT_EQ(clicks, clicksSoFar);
        EXPECT_EQ(button->GetState(), PieceState::Idle);  // where the focus is means nothing to fingers
    }
}
}  // namespace
