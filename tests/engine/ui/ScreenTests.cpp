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
    EXPECT_EQ(painter.Vertices().size(), 6u);
}

/// The letters, with their look before them whenever it changes.
static std::string Tell(const std::string& text)
{
    std::string told, lastLook;
    for (const auto& [letter, isBold, color] : ReadStyledText(text))
    {
        std::string look = isBold ? "b" : "";
        if (color)
            look += fmt::format("#{:.0f},{:.0f},{:.0f}", color->r * 255, color->g * 255, color->b * 255);
        if (look != lastLook)
            told += '{' + look + '}';
        lastLook = look;
        told += letter == U'\n' ? "|" : TextOf({letter});
    }
    return told;
}

TEST(StyledText, TakesItsTagsOut)
{
    const struct
    {
        const char *text, *told;
    } cases[] = {{"Sold <b>5</b> now", "Sold {b}5{} now"},
                 {"Price <#007D0C>Lp 5", "Price {#0,125,12}Lp 5"},
                 {"<color=\"red\">14</color>/12", "{#210,80,74}14{}/12"},
                 {"<#0000FF>a<#00FF00FF>b</color>c", "{#0,0,255}a{#0,255,0}b{#0,0,255}c"},
                 {"one\\ntwo\nthree", "one|two|three"},
                 {"3 < 5 <i>and <#12> > 1", "3 < 5 <i>and <#12> > 1"},
                 {"</b></color>\xC3\xA9 \xF0\x9F\x8D\x9C", "\xC3\xA9 \xF0\x9F\x8D\x9C"},
                 {"Press <sprite index=2>", "Press \xEE\x80\x82"},
                 {"open <b", "open <b"}};
    for (const auto& [text, told] : cases)
        EXPECT_EQ(Tell(text), told);
}

TEST(StyledText, ShowsTheTextsOfTheGame)
{
    findText = [](const std::string& id) { return id == "sold" ? "<b>Terjual</b> <text=sold>" : id + '?'; };
    EXPECT_EQ(Tell("<text=sold>: 5"), "{b}Terjual{} <text=sold>: 5");  // a text of the game has no others in it
    EXPECT_EQ(Tell("<text=\"bought\">"), "bought?");
    findText = nullptr;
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
    EXPECT_EQ(paint(-1), 10u);
    EXPECT_EQ(painter.Vertices().front().position.x, left);
}

TEST_F(ScreenTest, LayersFadeMoveAndCutOff)
{
    ScreenPainter::Layer layer;
    layer.place = glm::mat3(2, 0, 0, 0, 2, 0, 100, 0, 1);
    layer.opacity = 0.5f;
    painter.SetLayer(layer.CutTo({0, 0, 50, 50}));
    painter.Fade({10, 10, 90, 20}, ScreenColors::Red, 0.8f, 0.8f);
    const auto [low, high] = PaintedArea();
    EXPECT_EQ(low, vec2(120, 20));
    EXPECT_EQ(high, vec2(200, 60));
    EXPECT_FLOAT_EQ(painter.Vertices().front().color.a, 0.4f);
}
