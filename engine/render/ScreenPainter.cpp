#include "engine/render/ScreenPainter.h"

#include "engine/models/Paint.h"

#include <algorithm>
#include <sstream>

using namespace glm;

// Text and pictures have no outline of their own: their shape is bigger than any screen.
static constexpr vec4 NoShape{1e4f, 1e4f, 0, 0};
static constexpr float PictureAdvance = 1.2f;  // of a picture between letters, in text sizes
static constexpr float LineHeight = 1.28f;     // in text sizes

ScreenPainter::ScreenPainter(GlyphAtlas& glyphs, ivec2 pixels, float canvasHeight)
    : glyphs(glyphs), pixelsPerUnit(pixels.y / canvasHeight), canvas(vec2(pixels) / pixelsPerUnit)
{
    EndClip();
}

void ScreenPainter::BeginClip(Rect rect)
{
    clipLow = {rect.x, rect.y};
    clipHigh = clipLow + vec2(rect.width, rect.height);
}

void ScreenPainter::EndClip()
{
    clipLow = vec2(-1e5f);
    clipHigh = vec2(1e5f);
}

void ScreenPainter::Quad(vec2 low, vec2 high, vec2 localHigh, vec4 shape, vec4 top, vec4 bottom, vec2 uvLow,
                         vec2 uvHigh)
{
    // The part that the clipping leaves, as shares of the whole.
    const vec2 from = clamp((clipLow - low) / (high - low), vec2(0), vec2(1));
    const vec2 to = clamp((clipHigh - low) / (high - low), vec2(0), vec2(1));
    if (from.x >= to.x || from.y >= to.y)
        return;

    const auto corner = [&](float x, float y) -> ScreenVertex
    {
        const vec2 share{x, y};
        return {mix(low, high, share), mix(-localHigh, localHigh, share), shape, mix(top, bottom, y),
                mix(uvLow, uvHigh, share)};
    };
    const ScreenVertex corners[] = {corner(from.x, from.y), corner(to.x, from.y), corner(to.x, to.y),
                                    corner(from.x, to.y)};
    for (int i : {0, 1, 2, 0, 2, 3})
        vertices.push_back(corners[i]);
}

void ScreenPainter::Box(Rect rect, float radius, const char* color, float opacity, float softness)
{
    const vec2 half = vec2(rect.width, rect.height) * 0.5f, middle = rect.Middle();
    const vec2 reach = half + softness + 1.0f;
    const vec4 paint{ColorFromHex(color), opacity};
    Quad(middle - reach, middle + reach, reach, vec4(half, std::min({radius, half.x, half.y}), softness), paint, paint,
         GlyphAtlas::WhitePoint(), GlyphAtlas::WhitePoint());
}

void ScreenPainter::Fade(Rect rect, const char* color, float topOpacity, float bottomOpacity)
{
    const vec2 low{rect.x, rect.y}, high = low + vec2(rect.width, rect.height);
    const vec3 paint = ColorFromHex(color);
    Quad(low, high, vec2(0), NoShape, vec4(paint, topOpacity), vec4(paint, bottomOpacity), GlyphAtlas::WhitePoint(),
         GlyphAtlas::WhitePoint());
}

void ScreenPainter::Line(vec2 from, vec2 to, float thickness, const char* color)
{
    // A box with round ends, turned.
    const float length = distance(from, to), radius = thickness / 2;
    const vec2 along = length > 0 ? (to - from) / length : vec2(1, 0), across{-along.y, along.x};
    const vec2 half{length / 2 + radius, radius}, reach = half + 1.0f;
    const vec4 paint{ColorFromHex(color), 1};
    const vec2 corners[] = {-reach, {reach.x, -reach.y}, reach, {-reach.x, reach.y}};
    for (int i : {0, 1, 2, 0, 2, 3})
        vertices.push_back({(from + to) * 0.5f + along * corners[i].x + across * corners[i].y, corners[i],
                            vec4(half, radius, 0), paint, GlyphAtlas::WhitePoint()});
}

void ScreenPainter::Picture(const std::string& emoji, vec2 middle, float size, float opacity)
{
    const Glyph& glyph = glyphs.Find(LettersOf(emoji)[0], 0);
    const vec2 half = vec2(1, glyph.size.y / glyph.size.x) * size * 0.5f;
    const vec4 tint{1, 1, 1, opacity};
    Quad(middle - half, middle + half, vec2(0), NoShape, tint, tint, glyph.uvLow, glyph.uvHigh);
}

void ScreenPainter::Photo(const Glyph& photo, Rect rect, float radius)
{
    const vec2 half = vec2(rect.width, rect.height) * 0.5f;
    Quad(rect.Middle() - half, rect.Middle() + half, half, vec4(half, std::min({radius, half.x, half.y}), 0), vec4(1),
         vec4(1), photo.uvLow, photo.uvHigh);
}

void ScreenPainter::Image(unsigned texture, Rect rect, float radius, float opacity)
{
    if (texture == 0)
        return;
    const size_t first = vertices.size();
    const vec2 half = vec2(rect.width, rect.height) * 0.5f;
    const vec4 tint{1, 1, 1, opacity};
    Quad(rect.Middle() - half, rect.Middle() + half, half, vec4(half, std::min({radius, half.x, half.y}), 0), tint,
         tint, {0, 1}, {1, 0});  // drawn pictures begin with their bottom row
    if (vertices.size() > first)
        ownTextures.push_back({texture, first, vertices.size()});
}

float ScreenPainter::TextWidth(const std::string& text, float size)
{
    float width = 0;
    for (char32_t letter : LettersOf(text))
    {
        const Glyph& glyph = glyphs.Find(letter, static_cast<int>(std::lround(size * pixelsPerUnit)));
        width += glyph.isPicture ? size * PictureAdvance : glyph.advance / pixelsPerUnit;
    }
    return width;
}

void ScreenPainter::Text(const std::string& text, vec2 place, float size, const char* color, Align align)
{
    const float shift = align == Align::Left ? 0 : align == Align::Middle ? 0.5f : 1;
    // On whole pixels, or letters turn blurred.
    vec2 pen = round(vec2(place.x - TextWidth(text, size) * shift, place.y + size * 0.35f) * pixelsPerUnit);
    const vec4 ink{ColorFromHex(color), 1};
    for (char32_t letter : LettersOf(text))
    {
        const Glyph& glyph = glyphs.Find(letter, static_cast<int>(std::lround(size * pixelsPerUnit)));
        if (glyph.isPicture)
        {
            const vec2 half = vec2(1, glyph.size.y / glyph.size.x) * size * 0.575f;
            const vec2 middle{pen.x / pixelsPerUnit + size * 0.6f, place.y};
            Quad(middle - half, middle + half, vec2(0), NoShape, vec4(1), vec4(1), glyph.uvLow, glyph.uvHigh);
            pen.x += size * PictureAdvance * pixelsPerUnit;
            continue;
        }
        const vec2 low = pen + vec2(glyph.offset.x, -glyph.offset.y);
        if (glyph.size.x > 0)
            Quad(low / pixelsPerUnit, (low + glyph.size) / pixelsPerUnit, vec2(0), NoShape, ink, ink, glyph.uvLow,
                 glyph.uvHigh);
        pen.x += glyph.advance;
    }
}

std::string ScreenPainter::Shortened(std::string text, float width, float size)
{
    const auto isInsideLetter = [](char byte) { return (byte & 0xC0) == 0x80; };
    if (TextWidth(text, size) <= width)
        return text;
    while (!text.empty() && TextWidth(text + "…", size) > width)
    {
        while (text.size() > 1 && isInsideLetter(text.back()))
            text.pop_back();
        text.pop_back();
    }
    return text + "…";
}

void ScreenPainter::Label(const std::string& text, vec2 place, float width, float size, const char* color, Align align)
{
    while (size > SmallestText && TextWidth(text, size) > width)
        size -= 2;
    Text(Shortened(text, width, size), place, size, color, align);
}

std::vector<std::string> ScreenPainter::LinesOf(const std::string& text, float width, float size)
{
    std::vector<std::string> lines{""};
    std::istringstream words(text);
    for (std::string word; words >> word;)
    {
        const std::string longer = lines.back().empty() ? word : lines.back() + " " + word;
        if (lines.back().empty() || TextWidth(longer, size) <= width)
            lines.back() = longer;
        else
            lines.push_back(word);
    }
    return lines;
}

void ScreenPainter::Paragraph(const std::string& text, Rect area, float size, const char* color, Align align)
{
    const auto roomFor = [&] { return std::max<size_t>(1, static_cast<size_t>(area.height / (size * LineHeight))); };
    std::vector<std::string> lines = LinesOf(text, area.width, size);
    while (size > SmallestText && lines.size() > roomFor())
        lines = LinesOf(text, area.width, size -= 2);
    // Centred lines of equal length look calmer than a full one and a rest.
    for (float share = 0.95f; align == Align::Middle && share > 0.4f; share -= 0.05f)
    {
        const std::vector<std::string> narrower = LinesOf(text, area.width * share, size);
        if (narrower.size() > lines.size())
            break;
        lines = narrower;
    }

    if (lines.size() > roomFor())
    {
        lines.resize(roomFor());
        lines.back() = Shortened(lines.back() + " …", area.width, size);
    }

    const float step = size * LineHeight, free = area.height - step * lines.size();
    vec2 place{area.x, area.y + step / 2};
    if (align == Align::Middle)
        place = {area.x + area.width / 2, place.y + free / 2};
    for (const std::string& line : lines)
    {
        Text(line, place, size, color, align);
        place.y += step;
    }
}
