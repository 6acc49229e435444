/*
 * Paints texts, boxes and fades with a ScreenPainter and judges them by the vertices it has
 * gathered, without looking at pixels. PaintedArea turns these into a low and a high corner, and
 * the number of vertices tells how many quads were painted, at six each.
 */
#include "engine/base/Log.h"
#include "engine/render/Picture.h"
#include "engine/render/ScreenPainter.h"

#include <gtest/gtest.h>

using namespace glm;

class ScreenTest : public testing::Test
{
protected:
    /// The corners of everything painted so far.
    std::pair<vec2, vec2> PaintedArea() const
    {
        // If nothing was painted, low stays above high, and comparisons with the expected place
        // fail.
        vec2 low(1e9f), high(-1e9f);
        for (const ScreenVertex& vertex : painter.Vertices())
        {
            low = min(low, vertex.position);
            high = max(high, vertex.position);
        }
        return {low, high};
    }

    ScreenPainter painter{Picture::GetGlyphs(), {1280, 720}};
};

TEST_F(ScreenTest, LongTextsStayInTheirPlace)
{
    const std::string text = "Penjual telur gulung yang tidak pernah berhenti bercerita tentang 🍳 dan ayamnya";
    painter.Label(text, {100, 220}, 300, 36, ScreenColors::Ink);
    // Painted on top of the label without clearing, so the bounds below hold for both texts: 2
    // units of slack at the sides, 4 above and below.
    painter.Paragraph(text, {100, 200, 300, 70}, 36, ScreenColors::Ink);

    const auto [low, high] = PaintedArea();
    EXPECT_GE(low.x, 98);
    EXPECT_LE(high.x, 402);
    EXPECT_GE(low.y, 196);
    EXPECT_LE(high.y, 274);
}

TEST_F(ScreenTest, ClippingCutsOffWhatLiesOutside)
{
    painter.BeginClip({100, 100, 50, 50});
    painter.Box({0, 0, 120, 120}, 10, ScreenColors::Red);
    painter.Box({300, 300, 50, 50}, 10, ScreenColors::Red);

    const auto [low, high] = PaintedArea();
    EXPECT_EQ(low, vec2(100));
    EXPECT_NEAR(high.x, 121, 0.1f);  // a soft edge of one unit
    // One quad: the second box lies wholly outside and leaves no vertices behind.
    EXPECT_EQ(painter.Vertices().size(), 6u);
}

TEST_F(ScreenTest, TypewritersPaintLettersWhereTheyStay)
{
    const auto paint = [&](size_t letters)
    {
        painter.Clear();
        painter.Paragraph("<b>D</b>i\xC3\xA9 \xF0\x9F\x90\xB6 makan", {0, 0, 400, 100}, 36, ScreenColors::Ink,
                          Align::Middle, letters);
        return painter.Vertices().size() / 6;
    };
    EXPECT_EQ(paint(3), 4u);  // the bold letter is painted twice
    const float left = painter.Vertices().front().position.x;
    // As a size_t, -1 is the largest number and so sets no limit. Spaces paint nothing, which
    // leaves nine signs and the second copy of the bold one.
    EXPECT_EQ(paint(-1), 10u);
    // The text is centred, so its first letter would shift if the line were measured by the
    // visible letters alone.
    EXPECT_EQ(painter.Vertices().front().position.x, left);
}

TEST_F(ScreenTest, LayersFadeMoveAndCutOff)
{
    ScreenPainter::Layer layer;
    layer.place = glm::mat3(2, 0, 0, 0, 2, 0, 100, 0, 1);
    layer.opacity = 0.5f;
    // The cut is in the layer's own units, so its right edge lands at 2 * 50 + 100 = 200. The fade
    // would reach 2 * 100 + 100 = 300 without it.
    painter.SetLayer(layer.CutTo({0, 0, 50, 50}));
    painter.Fade({10, 10, 90, 20}, ScreenColors::Red, 0.8f, 0.8f);
    const auto [low, high] = PaintedArea();
    EXPECT_EQ(low, vec2(120, 20));
    EXPECT_EQ(high, vec2(200, 60));
    EXPECT_FLOAT_EQ(painter.Vertices().front().color.a, 0.4f);
}
