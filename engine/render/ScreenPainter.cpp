/*
 * Turns boxes, lines, images and text into triangles in canvas units, kept in one list in painting
 * order. Shapes end in Add, which applies place and opacity of the current layer and cuts them at
 * its clip window. Text is measured in pixels, so that letters land on whole ones, and converted
 * back to units. Labels and paragraphs shrink, break or shorten their text before any letter is
 * painted. Images also note their texture and range of vertices, so that the drawing side can
 * switch textures there.
 */
#include "engine/render/ScreenPainter.h"

#include <algorithm>

using namespace glm;

// Text and pictures have no outline of their own: their shape is bigger than any screen.
static constexpr vec4 NoShape{1e4f, 1e4f, 0, 0};
static constexpr float PictureAdvance = 1.2f;  // of a picture between letters, in text sizes
static constexpr float LineHeight = 1.28f;     // in text sizes

static vec4 Paint(const Color& color, float opacity = 1) { return {color.r, color.g, color.b, color.a * opacity}; }

ScreenPainter::ScreenPainter(GlyphAtlas& glyphs, ivec2 pixels, float canvasHeight) : glyphs(glyphs)
{
    SetSize(pixels, canvasHeight);
}

void ScreenPainter::SetSize(ivec2 pixels, float canvasHeight)
{
    // 1920 x 1080 pixels with a canvas height of 720 give 1.5 pixels per unit and a canvas of 1280
    // x 720.
    pixelsPerUnit = pixels.y / canvasHeight;
    canvas = vec2(pixels) / pixelsPerUnit;
}

// The entries of ownTextures are positions in the vertices, so both lists must be emptied
// together.
void ScreenPainter::Clear()
{
    vertices.clear();
    ownTextures.clear();
    layer = {};
}

ScreenPainter::Rect ScreenPainter::Layer::ToCanvas(Rect rect) const
{
    const vec2 middle = place * vec3(rect.Middle(), 1);
    // The upright box around the rectangle after the layer has turned and scaled it: a quarter
    // turn makes 4 x 2 into 2 x 4.
    const vec2 size = abs(vec2(place[0])) * rect.width + abs(vec2(place[1])) * rect.height;
    return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

ScreenPainter::Layer ScreenPainter::Layer::CutTo(Rect rect) const
{
    const Rect window = ToCanvas(rect);
    Layer cut = *this;
    // The new window is the overlap with the old one, so a cut never shows more than before.
    // Windows that do not overlap leave nothing visible.
    cut.clipLow = max(clipLow, vec2(window.x, window.y));
    cut.clipHigh = min(clipHigh, vec2(window.x + window.width, window.y + window.height));
    return cut;
}

void ScreenPainter::BeginClip(Rect rect)
{
    // Only one outer layer is kept; a second BeginClip would overwrite it.
    layerOutsideClip = layer;
    layer = layer.CutTo(rect);
}

// Changes the corners in place, from the layer's coordinates to those of the canvas. They must go
// round the shape, since it is split along the line from corner 0 to corner 2.
void ScreenPainter::Add(ScreenVertex (&corners)[4])
{
    vec2 low(1e9f), high(-1e9f);
    for (ScreenVertex& corner : corners)
    {
        corner.position = layer.place * vec3(corner.position, 1);
        corner.color.a *= layer.opacity;
        low = min(low, corner.position);
        high = max(high, corner.position);
    }
    // Wholly outside the window: no vertices are added, which Image checks for.
    if (any(greaterThanEqual(low, layer.clipHigh)) || any(lessThanEqual(high, layer.clipLow)))
        return;
    if (any(lessThan(low, layer.clipLow)) || any(greaterThan(high, layer.clipHigh)))
        return AddCutOff(corners);
    for (int i : {0, 1, 2, 0, 2, 3})
        vertices.push_back(corners[i]);
}

// Cuts the shape at one edge of the window after the other. It stays convex, but each cut can add
// a corner.
void ScreenPainter::AddCutOff(const ScreenVertex (&corners)[4])
{
    std::vector<ScreenVertex> shape(corners, corners + 4), rest;
    const auto cut = [&](int axis, float edge, float inwards)
    {
        rest.clear();
        for (size_t i = 0; i < shape.size(); ++i)
        {
            const ScreenVertex &from = shape[i], &to = shape[(i + 1) % shape.size()];
            // Distance from the edge, positive on the visible side; `inwards` turns the sign for
            // the high edges.
            const float fromInside = (from.position[axis] - edge) * inwards;
            const float toInside = (to.position[axis] - edge) * inwards;
            if (fromInside >= 0)
                rest.push_back(from);
            if ((fromInside >= 0) == (toInside >= 0))
                continue;
            // From 3 inside to 1 outside the share is 3 / (3 + 1) = 0.75. The two signs differ
            // here, so the divisor cannot be zero.
            const float share = fromInside / (fromInside - toInside);
            rest.push_back({mix(from.position, to.position, share), mix(from.local, to.local, share), from.shape,
                            mix(from.color, to.color, share), mix(from.uv, to.uv, share)});
            // Exactly on the edge, whatever rounding did to the mix.
            rest.back().position[axis] = edge;
        }
        std::swap(shape, rest);
    };
    for (int axis : {0, 1})
    {
        cut(axis, layer.clipLow[axis], 1);
        cut(axis, layer.clipHigh[axis], -1);
    }
    // A fan around the first corner: 5 corners make 3 triangles, and fewer than 3 make none.
    for (size_t i = 2; i < shape.size(); ++i)
        vertices.insert(vertices.end(), {shape[0], shape[i - 1], shape[i]});
}

// Local coordinates run from -localHigh to localHigh around the middle, in the units of the
// shape's outline. Low is the upper left corner, so `top` colours the upper two corners.
void ScreenPainter::Quad(vec2 low, vec2 high, vec2 localHigh, vec4 shape, vec4 top, vec4 bottom, vec2 uvLow,
                         vec2 uvHigh)
{
    ScreenVertex corners[] = {{low, -localHigh, shape, top, uvLow},
                              {{high.x, low.y}, {localHigh.x, -localHigh.y}, shape, top, {uvHigh.x, uvLow.y}},
                              {high, localHigh, shape, bottom, uvHigh},
                              {{low.x, high.y}, {-localHigh.x, localHigh.y}, shape, bottom, {uvLow.x, uvHigh.y}}};
    Add(corners);
}

void ScreenPainter::Box(Rect rect, float radius, const Color& color, float opacity, float softness)
{
    const vec2 half = vec2(rect.width, rect.height) * 0.5f, middle = rect.Middle();
    // Bigger than the box by its softness and one unit, or the smooth edge would be cut off.
    const vec2 reach = half + softness + 1.0f;
    const vec4 paint = Paint(color, opacity);
    // The radius is limited to half the shorter side: 50 on a box of 100 x 40 becomes 20. The
    // white point lets plain colour use the same texture as letters.
    Quad(middle - reach, middle + reach, reach, vec4(half, std::min({radius, half.x, half.y}), softness), paint, paint,
         GlyphAtlas::WhitePoint(), GlyphAtlas::WhitePoint());
}

void ScreenPainter::Fade(Rect rect, const Color& color, float topOpacity, float bottomOpacity)
{
    const vec2 low{rect.x, rect.y}, high = low + vec2(rect.width, rect.height);
    Quad(low, high, vec2(0), NoShape, Paint(color, topOpacity), Paint(color, bottomOpacity), GlyphAtlas::WhitePoint(),
         GlyphAtlas::WhitePoint());
}

void ScreenPainter::Line(vec2 from, vec2 to, float thickness, const Color& color)
{
    // A box with round ends, turned.
    const float length = distance(from, to), radius = thickness / 2;
    // A line without length gets any direction and becomes a dot, instead of dividing by zero.
    const vec2 along = length > 0 ? (to - from) / length : vec2(1, 0), across{-along.y, along.x};
    // Length 10 and thickness 2 give a half size of 6 x 1, as the round ends reach beyond both
    // points.
    const vec2 half{length / 2 + radius, radius}, reach = half + 1.0f;
    const vec2 places[] = {-reach, {reach.x, -reach.y}, reach, {-reach.x, reach.y}};
    ScreenVertex corners[4];
    for (int i = 0; i < 4; ++i)
        corners[i] = {(from + to) * 0.5f + along * places[i].x + across * places[i].y, places[i], vec4(half, radius, 0),
                      Paint(color), GlyphAtlas::WhitePoint()};
    Add(corners);
}

void ScreenPainter::Picture(const std::string& emoji, vec2 middle, float size, const Color& tint)
{
    const std::u32string letters = LettersOf(emoji);
    // Only the first letter is painted; an empty text counts as a space.
    const Glyph& glyph = glyphs.Find(letters.empty() ? U' ' : letters[0], 0);
    if (glyph.size.x == 0)
        return;
    // Size is the width, and the height follows the glyph: 64 x 32 at size 10 becomes 10 x 5.
    const vec2 half = vec2(1, glyph.size.y / glyph.size.x) * size * 0.5f;
    Quad(middle - half, middle + half, vec2(0), NoShape, Paint(tint), Paint(tint), glyph.uvLow, glyph.uvHigh);
}

void ScreenPainter::Image(unsigned texture, Rect rect, float radius, const Color& tint)
{
    if (texture == 0)
        return;
    const size_t first = vertices.size();
    const vec2 half = vec2(rect.width, rect.height) * 0.5f;
    const vec4 shape(half, std::min({radius, half.x, half.y}), 0);
    Quad(rect.Middle() - half, rect.Middle() + half, half, shape, Paint(tint), Paint(tint), {0, 1},
         {1, 0});  // drawn pictures begin with their bottom row
    // Clipping may have left nothing, or more than the usual 6 vertices, so the range is taken
    // from the list itself.
    if (vertices.size() > first)
        ownTextures.push_back({texture, first, vertices.size()});
}

static bool IsMouseButton(char32_t letter) { return letter >= MouseButtonLetter && letter <= MouseButtonLetter + 2; }

int ScreenPainter::PixelsOf(float size) const { return static_cast<int>(std::lround(size * pixelsPerUnit)); }

/// In pixels.
float ScreenPainter::Advance(const StyledLetter& letter, float size)
{
    if (letter.letter == U'\n')
        return 0;
    // Whole pixels, so that the letters after a picture stay sharp.
    if (IsMouseButton(letter.letter) || GlyphAtlas::IsPicture(letter.letter))
        return std::round(size * PictureAdvance * pixelsPerUnit);
    return glyphs.GetAdvance(letter.letter, PixelsOf(size)) + (letter.isBold ? BoldPixels(size) : 0);
}

/// The font has no bolder letters: they are painted twice, side by side.
float ScreenPainter::BoldPixels(float size) const { return std::ceil(size * pixelsPerUnit / 36); }

// The part includes `from` but not `to`. The sum is in pixels, the result in canvas units.
float ScreenPainter::WidthOf(const StyledText& text, Part part, float size)
{
    float width = 0;
    for (size_t i = part.from; i < part.to; ++i)
        width += Advance(text[i], size);
    return width / pixelsPerUnit;
}

void ScreenPainter::Text(const std::string& text, vec2 place, float size, const Color& color, Align align)
{
    Text(ReadStyledText(text), place, size, color, align);
}

void ScreenPainter::Text(const StyledText& text, vec2 place, float size, const Color& color, Align align)
{
    PaintLetters(text, {0, text.size()}, place, size, color, align);
}

// Letters from `end` on are not painted, but the width is that of the whole part. So a text that
// appears letter by letter does not move.
void ScreenPainter::PaintLetters(const StyledText& text, Part part, vec2 place, float size, const Color& color,
                                 Align align, size_t end)
{
    // The share of the width that lies left of `place`. Vertically `place` is the middle of the
    // line, and the baseline lies 0.35 text sizes below it.
    const float shift = align == Align::Left ? 0 : align == Align::Middle ? 0.5f : 1;
    // On whole pixels, or letters turn blurred.
    vec2 pen = round(vec2(place.x - WidthOf(text, part, size) * shift, place.y + size * 0.35f) * pixelsPerUnit);
    for (size_t i = part.from; i < std::min(part.to, end); ++i)
    {
        const StyledLetter& letter = text[i];
        const Color& own = letter.color ? *letter.color : color;
        const vec2 pictureMiddle{pen.x / pixelsPerUnit + size * PictureAdvance / 2, place.y};
        if (IsMouseButton(letter.letter))
            PaintMouseButton(pictureMiddle, size, static_cast<int>(letter.letter - MouseButtonLetter), own);
        else if (const Glyph& glyph = glyphs.Find(letter.letter, PixelsOf(size)); glyph.isPicture && glyph.size.x > 0)
        {
            // 1.15 text sizes wide, just under the 1.2 that the pen moves on.
            const vec2 half = vec2(1, glyph.size.y / glyph.size.x) * size * 0.575f;
            // Pictures keep their own colours and take only the opacity of the text.
            const vec4 tint{1, 1, 1, color.a};
            Quad(pictureMiddle - half, pictureMiddle + half, vec2(0), NoShape, tint, tint, glyph.uvLow, glyph.uvHigh);
        }
        else if (glyph.size.x > 0)
            for (float bold = letter.isBold ? BoldPixels(size) : 0; bold >= 0; bold -= BoldPixels(size))
            {
                // A bold letter is painted at its offset first and then at 0, a plain one only at
                // 0. BoldPixels rounds up, so for a size above 0 the step is at least 1 and the
                // loop ends.
                const vec2 low = pen + vec2(glyph.offset.x + bold, -glyph.offset.y);
                Quad(low / pixelsPerUnit, (low + glyph.size) / pixelsPerUnit, vec2(0), NoShape, Paint(own), Paint(own),
                     glyph.uvLow, glyph.uvHigh);
            }
        pen.x += Advance(letter, size);
    }
}

/// A mouse with one of its buttons in colour: 0 left, 1 right, 2 the wheel.
void ScreenPainter::PaintMouseButton(vec2 middle, float size, int button, const Color& color)
{
    const vec2 half = vec2(0.34f, 0.46f) * size;
    const float edge = size * 0.07f;
    const Rect body{middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2};
    Box(body, half.x, color);
    // Covers all but a rim as wide as `edge`.
    Box(body.Grown(-edge), half.x, ScreenColors::Card);
    // The left button ends half an edge before the middle and the right one begins half an edge
    // after it.
    const Rect buttons{body.x + edge, body.y + edge, half.x - edge * 1.5f, half.y - edge};
    const Rect wheel{middle.x - edge * 1.3f, body.y + edge * 2.5f, edge * 2.6f, half.y * 0.7f};
    if (button < 2)
        Box({button == 0 ? buttons.x : middle.x + edge * 0.5f, buttons.y, buttons.width, buttons.height},
            buttons.width * 0.7f, ScreenColors::Red);
    Box(wheel, edge * 1.3f, button == 2 ? ScreenColors::Red : color);
}

/// Lets the text end with dots where it would become too wide.
void ScreenPainter::Shorten(StyledText& text, size_t from, float width, float size)
{
    StyledLetter dots{U'…'};
    // The dots' own width is set aside first. If not even one letter fits, the dots stand alone.
    const float room = width * pixelsPerUnit - Advance(dots, size);
    float used = 0;
    size_t end = from;
    // Stops at a line break too; whatever follows the stop is dropped, later lines included.
    while (end < text.size() && text[end].letter != U'\n' && used + Advance(text[end], size) <= room)
        used += Advance(text[end++], size);
    // No gap between the last word and the dots.
    while (end > from && text[end - 1].letter == U' ')
        --end;
    if (end > from)
        dots.color = text[end - 1].color;
    text.resize(end, dots);
    // Added even if nothing had to go, since Paragraph also uses this to show that lines are
    // missing.
    text.push_back(dots);
}

void ScreenPainter::Label(const std::string& text, vec2 place, float width, float size, const Color& color, Align align,
                          size_t letters)
{
    StyledText whole = ReadStyledText(text);
    // Shrinks first; only a text that is still too wide at the smallest size loses its end.
    while (size > SmallestText && TextWidth(whole, size) > width)
        size -= 2;
    if (TextWidth(whole, size) > width)
        Shorten(whole, 0, width, size);
    PaintLetters(whole, {0, whole.size()}, place, size, color, align, letters);
}

std::vector<ScreenPainter::Part> ScreenPainter::LinesOf(const StyledText& text, float width, float size)
{
    std::vector<Part> lines;
    // lastSpace is the position after the last space, where the next line could begin.
    size_t from = 0, lastSpace = 0;
    float used = 0, usedSinceSpace = 0;
    for (size_t i = 0; i < text.size(); ++i)
    {
        const float advance = Advance(text[i], size) / pixelsPerUnit;
        used += advance;
        usedSinceSpace += advance;
        if (text[i].letter == U'\n')
        {
            lines.push_back({from, i});
            from = lastSpace = i + 1;
            used = usedSinceSpace = 0;
        }
        else if (text[i].letter == U' ')
        {
            // A space never breaks a line itself, so it may hang over the edge.
            lastSpace = i + 1;
            usedSinceSpace = 0;
        }
        else if (used > width && lastSpace > from)
        {
            // The space belongs to neither line, and the word already begun moves on with its
            // width. With letters 1 wide and a width of 4, "ab cd" breaks at the d: the first line
            // is 0 to 2, the next starts at 3 with 2 used.
            lines.push_back({from, lastSpace - 1});
            from = lastSpace;
            used = usedSinceSpace;
        }
        else if (used > width && size <= SmallestText && i > from)  // a word that is too long and cannot shrink
        {
            // Above the smallest size such a word stays whole and too wide, which tells Paragraph
            // to shrink the text.
            lines.push_back({from, i});
            from = lastSpace = i;
            used = usedSinceSpace = advance;
        }
    }
    // Also for an empty text, so there is always at least one line.
    lines.push_back({from, text.size()});
    return lines;
}

float ScreenPainter::ParagraphHeight(const std::string& text, float width, float size)
{
    // At the size given, without shrinking: 3 lines of size 20 take 76.8.
    return LinesOf(ReadStyledText(text), width, size).size() * size * LineHeight;
}

void ScreenPainter::Paragraph(const std::string& text, Rect area, float size, const Color& color, Align align,
                              size_t letters)
{
    StyledText whole = ReadStyledText(text);
    std::vector<Part> lines = LinesOf(whole, area.width, size);
    // Follows `size` as it shrinks. The 0.01 keeps a height of exactly 3 lines from being rounded
    // down to 2, and one line is allowed however low the area is.
    const auto roomFor = [&]
    { return std::max<size_t>(1, static_cast<size_t>(area.height / (size * LineHeight) + 0.01f)); };
    const auto isTooWide = [&](const Part& line) { return WidthOf(whole, line, size) > area.width; };
    while (size > SmallestText && (lines.size() > roomFor() || std::ranges::any_of(lines, isTooWide)))
        lines = LinesOf(whole, area.width, size -= 2);
    // Centred lines of equal length look calmer than a full one and a rest.
    for (float share = 0.95f; align == Align::Middle && share > 0.4f; share -= 0.05f)
    {
        const std::vector<Part> narrower = LinesOf(whole, area.width * share, size);
        // Narrower lines are welcome only while they need no further line; the last width that
        // managed is kept.
        if (narrower.size() > lines.size())
            break;
        lines = narrower;
    }

    if (lines.size() > roomFor())
    {
        lines.resize(roomFor());
        // Cuts the text itself from the start of the last visible line, so the parts of the lines
        // above stay valid. The last line then has to reach to the new end.
        Shorten(whole, lines.back().from, area.width, size);
        lines.back().to = whole.size();
    }

    const float step = size * LineHeight, free = area.height - step * lines.size();
    // The middle of the first line, as PaintLetters expects.
    vec2 place{area.x, area.y + step / 2};
    if (align != Align::Left)
        place.x += area.width * (align == Align::Middle ? 0.5f : 1);
    if (align == Align::Middle)
        place.y += free / 2;
    for (const Part& line : lines)
    {
        // `letters` counts through the whole text, not per line: lines beyond it stay empty but
        // keep their places.
        PaintLetters(whole, line, place, size, color, align, letters);
        place.y += step;
    }
}
