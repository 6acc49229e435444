/*
 * Checks where pieces of the screen end up: on windows of different shapes, under moving or scaled
 * parents, inside layouts, and on boards in the world. Places are given in units of the canvas,
 * while world positions of a flat screen are pixels, so tests of other window sizes convert by the
 * canvas scale. Layouts are worked out by a frame or directly by Layout::ArrangeAll.
 */
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/ui/Layout.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Label.h"
#include "tests/engine/ui/ScreenUse.h"

using namespace glm;

namespace
{
using ScreenLayout = ScreenUse;

TEST_F(ScreenLayout, ScreensShowEnoughOnEveryWindow)
{
    // A window shows at least 1920 by 1080 units, a phone about 1706.7 by 960, and the longer side
    // gets more. For 1600 by 1200 the width decides: 1600 / 1920 is the scale, and 1200 divided by
    // it gives 1440.
    const struct
    {
        ivec2 pixels;
        bool isPhone;
        vec2 units;
    } windows[] = {{{1280, 720}, false, {1920, 1080}},
                   {{1600, 1200}, false, {1920, 1440}},
                   {{2520, 1080}, false, {2520, 1080}},
                   {{1400, 630}, true, {2133.3f, 960}},
                   {{1024, 768}, true, {1706.7f, 1280}}};
    auto* const corner = Add<Box>("corner", {0, 0}, {100, 100});
    // The anchor comes first, as the position set next is counted from it.
    corner->AnchorTo(Anchor::TopRight);
    corner->SetAnchoredPosition({-10, -20});
    for (const auto& [pixels, isPhone, units] : windows)
    {
        SCOPED_TRACE(pixels.x);
        Platform::isPhone = isPhone;
        SetWindow(pixels);
        PlayFrame();
        EXPECT_NEAR(canvas->GetSize().x, units.x, 0.1f);
        EXPECT_NEAR(canvas->GetSize().y, units.y, 0.1f);

        // World places are pixels.
        const float scale = canvas->object->GetLocalScale().x;
        // With 1280 pixels for 1920 units the scale is 2/3, so 10 units are about 6.7 pixels from
        // the right edge.
        EXPECT_NEAR(corner->object->GetPosition().x, pixels.x - 10 * scale, 0.1f);
        EXPECT_NEAR(corner->object->GetPosition().y, pixels.y - 20 * scale, 0.1f);
        EXPECT_EQ(corner->GetAnchoredPosition(), vec2(-10, -20));
    }
}

TEST_F(ScreenLayout, AScreenStaysWhereItIsWhenItsOwnerWalks)
{
    SceneObject* const player = World::AddObject("player");
    player->SetPosition({12, 0, -30});
    player->SetAngles({0, 40, 0});
    player->SetLocalScale(vec3(1.2f));
    // The player is moved, turned and scaled, and none of this may reach the screen. A scale of 0
    // in between has no inverse, so it must not leave lasting damage either.
    canvas->object->SetParent(player);
    auto* const slot = Add<Box>("slot", {300, 20}, {88, 88});
    PlayFrame();
    player->SetLocalScale(vec3(0));  // and grows again
    PlayFrame();
    player->SetLocalScale(vec3(1));
    PlayFrame();
    EXPECT_NEAR(distance(slot->object->GetPosition(), vec3(300, 20, 0)), 0, 0.01f);
    // The slot reaches from 300 to 388 and from 20 to 108. Finding it here shows that pointing
    // agrees with drawing.
    EXPECT_EQ(Screens::FindAt({310, 30}), slot->object);
}

TEST_F(ScreenLayout, PlainObjectsHoldPiecesTogether)
{
    SceneObject* const group = World::AddObject("group", canvas->object);
    auto* const box = World::AddObject("box", group)->AddComponent<Box>();
    group->SetLocalPosition({100, 0, 0});
    PlayFrame();
    // The middle of the screen is at 960, 540, and the group between canvas and box shifts it by
    // 100.
    EXPECT_EQ(box->object->GetPosition(), vec3(1060, 540, 0));
    EXPECT_EQ(Screens::FindAt({1100, 540}), box->object);
    EXPECT_EQ(Screens::FindAt({1000, 540}), nullptr);
}

TEST_F(ScreenLayout, ANewParentKeepsThePlaceOnTheScreenOrToTheAnchor)
{
    auto* const shelf = Add<Box>("shelf", {500, 500}, {400, 200});
    for (const bool keepsWorldPlace : {true, false})
    {
        auto* const jar = Add<Box>("jar", {100, 100}, {50, 50});
        jar->AnchorTo(Anchor::TopRight);
        jar->SetAnchoredPosition({-20, -20});
        PlayFrame();
        const vec3 before = jar->object->GetPosition();
        jar->object->SetParent(shelf->object, keepsWorldPlace);
        PlayFrame();
        // The shelf's upper right corner is at 900, 700, and 20 less each way gives 880, 680. When
        // the world place is kept, the jar stays where it was and its distance to the anchor
        // changes instead.
        const vec2 expected = keepsWorldPlace ? vec2(before) : vec2(880, 680);
        EXPECT_NEAR(distance(vec2(jar->object->GetPosition()), expected), 0, 0.1f);
    }
}

TEST_F(ScreenLayout, CountsOnlyWhatStaysAndIsShown)
{
    // The strip of a reel: anchored in the middle of its window, with one row of cells.
    auto* const window = Add<Element>("window", {500, 500}, {800, 200});
    auto* const strip = Add<Element>("strip", {0, 0}, {2400, 200}, window);
    strip->AnchorTo(Anchor::Middle);
    auto* const layout = strip->object->AddComponent<Layout>();
    layout->cell = {150, 180};
    layout->gap = {10, 0};
    const auto addCells = [&](int count)
    {
        for (int i = 0; i < count; ++i)
            Add<Box>("cell" + std::to_string(i), {0, 0}, {20, 20}, strip);
    };
    addCells(15);
    // No frame is played before the arranging, so these 15 are still among the children although
    // they are marked as destroyed.
    for (const auto& cell : strip->object->GetChildren())
        World::Destroy(cell.get());
    addCells(1);
    strip->object->GetChildren().back()->SetActive(false);
    addCells(15);
    strip->SetAnchoredPosition({485, 0});
    Layout::ArrangeAll();

    const auto middleOf = [&](int cell)
    {
        // Skips the 15 destroyed cells and the hidden one. The layout must not leave room for them
        // either.
        auto* const box = strip->object->GetChildren()[16 + cell]->GetComponent<Box>();
        // Object positions are those of the pivot, so this goes from there to the middle of the
        // box.
        return box->object->ToWorld(vec3((0.5f - box->pivot) * box->GetSize(), 0));
    };
    // The strip's left edge is at 900 + 485 - 1200 = 185. Cell 4 begins 4 * 160 further on, and
    // half a cell of 75 more makes 900.
    EXPECT_NEAR(middleOf(4).x, 900, 0.1f);  // below the middle of the window
    strip->SetAnchoredPosition({485 - 160 * 6, 0});
    EXPECT_NEAR(middleOf(10).x, 900, 0.1f);
}

TEST_F(ScreenLayout, FitsTheContentAtOnce)
{
    auto* const card = Add<Box>("card", {100, 100}, {300, 10});
    auto* const column = card->object->AddComponent<Layout>();
    column->flow = LayoutFlow::Column;
    column->gap = {0, 10};
    column->margin = {20, 20};
    // Across a column is its width, so the text gets 300 less two margins of 20, which is 260.
    column->fillsAcross = column->fitsHeight = true;
    auto* const text = Add<Label>("text", {0, 0}, {10, 10}, card);
    text->text = "Penjual telur gulung yang tidak pernah berhenti bercerita";
    text->wraps = true;
    text->object->AddComponent<Layout>()->fitsHeight = true;
    Add<Box>("foot", {0, 0}, {50, 50}, card);

    // One call has to settle everything in turn: the width of the text, then its height when
    // wrapped, then the height of the card around it.
    Layout::ArrangeAll();
    EXPECT_EQ(text->GetSize().x, 260);
    EXPECT_GT(text->GetSize().y, 3 * text->textSize);
    EXPECT_NEAR(card->GetSize().y, text->GetSize().y + 50 + 10 + 2 * 20, 0.1f);
}

TEST_F(ScreenLayout, BoardsInTheWorldAreReadFromAfarAndHideNothingCloseBy)
{
    World::AddObject("Eyes")->AddComponent<Camera>();
    canvas->isInWorld = canvas->facesCamera = true;
    canvas->readableUpTo = 4;
    struct Case
    {
        float away, growth;
    };
    // From 1.4 to 4 the board keeps its size. Beyond that it grows with the distance, 8 / 4 = 2,
    // and closer by it shrinks, 0.7 / 1.4 = 0.5.
    for (const auto& [away, growth] : {Case{0.7f, 0.5f}, {1.4f, 1}, {4, 1}, {8, 2}})
    {
        canvas->object->SetPosition({0, 0, away});
        // The length of the first column of the matrix is the scale along the board's width,
        // however the board is turned.
        EXPECT_FLOAT_EQ(length(canvas->GetBoardPlace()[0]), growth) << away;
    }
}
}  // namespace
