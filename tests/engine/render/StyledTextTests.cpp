/*
 * Reads tagged text into letters that carry boldness and a colour, and compares them in a short
 * notation: {b} or {#r,g,b} stands where the look changes, {} where it is plain again, and | for a
 * new line.
 */
#include "engine/render/GlyphAtlas.h"
#include "engine/render/StyledText.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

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
    // Tags that are unknown, malformed or unfinished stay as text, while closing tags with nothing
    // to close vanish. Closing a colour brings back the one around it, and a backslash followed by
    // n counts as a new line.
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
    // The hook is global, so it is cleared before other tests read texts.
    findText = nullptr;
}

TEST(StyledText, CanBeInAnyColour) { EXPECT_EQ(Tell(TagOf(ColorOf(0x0A80FF)) + "Lp 5"), "{#10,128,255}Lp 5"); }
