/*
 * Draws letters and colour pictures with FreeType into one large picture, row by row, and
 * remembers where each lies. Find adds what is new to the pixels in memory and widens the range of
 * changed rows; Bind later sends that range to the card. So Bind must follow the last Find before
 * drawing. When no room is left, Find returns a blank until MakeRoom clears everything, after
 * which glyphs found earlier are no longer valid.
 */
#include "engine/render/GlyphAtlas.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <ft2build.h>
#include <stdexcept>
#include FT_FREETYPE_H

static constexpr int PictureGap = 10;  // or neighbours bleed in when pictures shrink

struct GlyphAtlas::Fonts
{
    FT_Library library = nullptr;
    FT_Face text = nullptr;
    FT_Face pictures = nullptr;
};

/// Some letters only tell how to show those beside them: as a picture, joined, or from right to left.
static bool DrawsNothing(char32_t letter) { return letter == 0xFE0F || (letter >= 0x200B && letter <= 0x200F); }

std::u32string LettersOf(const std::string& utf8)
{
    std::u32string letters;
    for (size_t i = 0; i < utf8.size();)
    {
        const uint8_t first = utf8[i++];
        // The first byte tells how many follow, and the mask keeps its payload. For C3 A9, one
        // follows: 3 << 6 | 0x29 gives 0xE9.
        const int more = first < 0x80 ? 0 : first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
        char32_t letter = more == 0 ? first : first & (0x3F >> more);
        // Stops at the end of the text, even if a letter is cut short there.
        for (int k = 0; k < more && i < utf8.size(); ++k)
            letter = letter << 6 | (utf8[i++] & 0x3F);
        if (!DrawsNothing(letter))
            letters += letter;
    }
    return letters;
}

std::string TextOf(const std::u32string& letters)
{
    std::string utf8;
    for (const char32_t letter : letters)
    {
        const int more = letter < 0x80 ? 0 : letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
        constexpr char32_t starts[] = {0, 0xC0, 0xE0, 0xF0};
        // The reverse of LettersOf: 0xE9 gives C3, then A9. Letters that LettersOf left out do not
        // come back.
        utf8 += static_cast<char>(starts[more] | letter >> 6 * more);
        for (int k = more - 1; k >= 0; --k)
            utf8 += static_cast<char>(0x80 | (letter >> 6 * k & 0x3F));
    }
    return utf8;
}

GlyphAtlas::GlyphAtlas(const std::string& textFont, const std::string& pictureFont) : fonts(std::make_unique<Fonts>())
{
    FT_Init_FreeType(&fonts->library);
    if (FT_New_Face(fonts->library, textFont.c_str(), 0, &fonts->text))
        throw std::runtime_error(textFont + ": cannot be opened");
    if (FT_New_Face(fonts->library, pictureFont.c_str(), 0, &fonts->pictures))
        throw std::runtime_error(pictureFont + ": cannot be opened");
    FT_Select_Size(fonts->pictures, 0);  // the only size it has

    pixels.reserve(Size * Size * 4);  // or all letters would move when a new one needs another row
    Clear();
}

void GlyphAtlas::Clear()
{
    glyphs.clear();
    // Only the first rows exist at first; Find lengthens the picture as it fills.
    pixels.assign(8 * Size * 4, 0);
    for (int y = 0; y < 6; ++y)
        std::fill_n(pixels.begin() + y * Size * 4, 6 * 4, 255);  // the white point
    // Starts to the right of the white block, and the row is at least as high as it, so no letter
    // covers it.
    pen = {8, 0};
    rowHeight = 8;
    changedFrom = 0;
    changedTo = 8;
    isFull = false;
}

void GlyphAtlas::MakeRoom()
{
    // Clearing moves letters, so it waits for this call instead of happening within Find, where
    // quads already listed would lose theirs.
    if (isFull)
        Clear();
}

GlyphAtlas::~GlyphAtlas()
{
    // This also closes both faces.
    FT_Done_FreeType(fonts->library);
    ForgetTexture();
}

void GlyphAtlas::ForgetTexture()
{
    if (texture)
        glDeleteTextures(1, &texture);
    // The pixels stay, so the next Bind makes the same texture again and known glyphs keep their
    // places.
    texture = 0;
}

// The middle of the white block of 6 by 6 pixels, so that filtering meets only white around it.
glm::vec2 GlyphAtlas::WhitePoint() { return glm::vec2(3.0f / Size); }

bool GlyphAtlas::FindRoom(glm::ivec2 size)
{
    // What does not fit beside the last letter starts a new row below the highest one of this row.
    if (pen.x + size.x > Size)
    {
        pen = {8, pen.y + rowHeight};
        rowHeight = 8;
    }
    isFull = isFull || pen.y + size.y > Size;
    return pen.y + size.y <= Size;
}

void GlyphAtlas::TakeRoom(glm::ivec2 size)
{
    pen.x += size.x;
    rowHeight = std::max(rowHeight, size.y);
    changedFrom = std::min(changedFrom, pen.y);
    changedTo = std::max(changedTo, pen.y + size.y);
}

const Glyph& GlyphAtlas::Find(char32_t letter, int pixelHeight)
{
    const bool isPicture = IsPicture(letter);
    // Pictures come in one size, so all heights share one entry under 0.
    const std::pair<char32_t, int> key{letter, isPicture ? 0 : pixelHeight};
    const auto known = glyphs.find(key);
    if (known != glyphs.end())
        return known->second;

    const FT_Face font = isPicture ? fonts->pictures : fonts->text;
    // The face is shared with GetAdvance, which may have left another size set.
    if (!isPicture)
        FT_Set_Pixel_Sizes(font, 0, pixelHeight);
    FT_Load_Char(font, letter, FT_LOAD_RENDER | (isPicture ? FT_LOAD_COLOR : FT_LOAD_TARGET_LIGHT));
    const FT_Bitmap& bitmap = font->glyph->bitmap;
    const int width = bitmap.width, height = bitmap.rows;

    const int gap = isPicture ? PictureGap : 3;
    // The blank is not remembered, so the letter is tried again once there is room.
    if (!FindRoom({width + gap, height + gap}))
    {
        static const Glyph blank;
        return blank;
    }

    // Never shrinks: a low letter beside a high one must not cut off its lower rows.
    pixels.resize(std::max<size_t>(pixels.size(), (pen.y + height + gap) * Size * 4));
    // Leaves part of the gap on each side: 5 and 5 pixels for a picture, 1 and 2 for a letter.
    const glm::ivec2 corner = pen + gap / 2;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
        {
            uint8_t* pixel = &pixels[((corner.y + y) * Size + corner.x + x) * 4];
            const uint8_t* source = bitmap.buffer + y * bitmap.pitch + x * (isPicture ? 4 : 1);
            // A letter's coverage goes into all four channels, which makes it white with its alpha
            // already multiplied in.
            for (int channel = 0; channel < 4; ++channel)
                pixel[channel] = isPicture ? source[channel < 3 ? 2 - channel : 3] : *source;  // from BGRA
        }
    TakeRoom({width + gap, height + gap});

    Glyph glyph;
    glyph.isPicture = isPicture;
    glyph.size = {width, height};
    glyph.uvLow = glm::vec2(corner) / float(Size);
    glyph.uvHigh = glm::vec2(corner + glm::ivec2(width, height)) / float(Size);
    glyph.offset = {font->glyph->bitmap_left, font->glyph->bitmap_top};
    // FreeType counts advances in 64ths of a pixel: 1600 is 25.
    glyph.advance = isPicture ? width : font->glyph->advance.x / 64.0f;
    return glyphs[key] = glyph;
}

float GlyphAtlas::GetAdvance(char32_t letter, int pixelHeight)
{
    // Measured without drawing, so it takes no room in the atlas; Clear can leave these widths
    // alone.
    const auto [known, isNew] = advances.try_emplace({letter, pixelHeight});
    if (isNew)
    {
        FT_Set_Pixel_Sizes(fonts->text, 0, pixelHeight);
        FT_Load_Char(fonts->text, letter, FT_LOAD_TARGET_LIGHT);
        known->second = fonts->text->glyph->advance.x / 64.0f;
    }
    return known->second;
}

void GlyphAtlas::Bind(int textureUnit)
{
    glActiveTexture(GL_TEXTURE0 + textureUnit);
    if (!texture)
    {
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Size, Size, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 4);
        // A new texture has nothing yet, so all rows filled so far count as changed.
        changedFrom = 0;
        changedTo = static_cast<int>(pixels.size() / (Size * 4));
    }
    glBindTexture(GL_TEXTURE_2D, texture);
    if (changedFrom < changedTo)
        SendChanges();
}

void GlyphAtlas::SendChanges()
{
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom, Size, changedTo - changedFrom, GL_RGBA, GL_UNSIGNED_BYTE,
                    &pixels[changedFrom * Size * 4]);
    glGenerateMipmap(GL_TEXTURE_2D);
    // An empty range, from the far end to the start, so that the next letter's min and max set
    // both ends.
    changedFrom = Size;
    changedTo = 0;
}
