#pragma once
#include "engine/base/Color.h"
#include "engine/render/GlyphAtlas.h"
#include "engine/render/StyledText.h"

struct ScreenVertex  // ui.vert
{
    glm::vec2 position;
    glm::vec2 local;
    glm::vec4 shape;
    glm::vec4 color;
    glm::vec2 uv;
};

enum class Align
{
    Left,
    Middle,
    Right
};

/// The colours of screens.
namespace ScreenColors
{
inline constexpr Color Paper = ColorOf(0xFFF6E3), Card = ColorOf(0xFFFDF6), Inset = ColorOf(0xF6E6C6),
                       PaperLip = ColorOf(0xDDC69B), Ink = ColorOf(0x4A3038), SoftInk = ColorOf(0x8C6F6A),
                       Mango = ColorOf(0xF5B041), Green = ColorOf(0x5FAE6A), GreenLip = ColorOf(0x438A52),
                       Red = ColorOf(0xD2504A), RedLip = ColorOf(0xA53A3C), Sky = ColorOf(0x6FB4D6),
                       Teak = ColorOf(0xC08552), DarkTeak = ColorOf(0x85533A), Key = ColorOf(0x5A404A),
                       KeyLip = ColorOf(0x2E1E28), Shadow = ColorOf(0x2E1A2A), White = ColorOf(0xFFFFFF);
}

/// Paints boxes, texts and pictures on a screen; all of it becomes one draw call, and one more for each image.
/// The canvas is 1080 units high unless told otherwise, with (0, 0) at the top left.
class ScreenPainter
{
public:
    ScreenPainter(GlyphAtlas& glyphs, glm::ivec2 pixels, float canvasHeight = 1080);

    void SetSize(glm::ivec2 pixels, float canvasHeight);
    void Clear();  // to paint anew

    glm::vec2 Canvas() const { return canvas; }
    GlyphAtlas& Glyphs() const { return glyphs; }
    const std::vector<ScreenVertex>& Vertices() const { return vertices; }

    /// Vertices that show a texture of their own; all others look into the glyphs.
    struct OwnTexture
    {
        unsigned texture;
        size_t firstVertex, endVertex;
    };
    const std::vector<OwnTexture>& OwnTextures() const { return ownTextures; }

    struct Rect
    {
        float x, y, width, height;

        glm::vec2 Middle() const { return {x + width / 2, y + height / 2}; }
        Rect Grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    };

    void Box(Rect rect, float radius, const Color& color, float opacity = 1, float softness = 0);
    void Fade(Rect rect, const Color& color, float topOpacity, float bottomOpacity);
    void Line(glm::vec2 from, glm::vec2 to, float thickness, const Color& color);
    void Picture(const std::string& emoji, glm::vec2 middle, float size, const Color& tint = ScreenColors::White);

    /// What a camera draws, such as a preview: Camera::GetImage(). It fills the rectangle; 0 shows nothing.
    void Image(unsigned texture, Rect rect, float radius, const Color& tint = ScreenColors::White);

    // Texts may contain tags, unless they are given as PlainText: see StyledText.h.

    /// One line; the place is the middle of its height.
    void Text(const std::string& text, glm::vec2 place, float size, const Color& color, Align align = Align::Left);
    void Text(const StyledText& text, glm::vec2 place, float size, const Color& color, Align align = Align::Left);
    float TextWidth(const std::string& text, float size) { return TextWidth(ReadStyledText(text), size); }
    float TextWidth(const StyledText& text, float size) { return WidthOf(text, {0, text.size()}, size); }

    /// One line that is never wider than `width`: it shrinks, then ends with dots. A typewriter paints only the first
    /// letters; they stand where they will stand when all are there.
    void Label(const std::string& text, glm::vec2 place, float width, float size, const Color& color,
               Align align = Align::Left, size_t letters = -1);

    /// Lines that stay in the area: they shrink, then end with dots. Align::Middle also centres them in its height.
    void Paragraph(const std::string& text, Rect area, float size, const Color& color, Align align = Align::Left,
                   size_t letters = -1);
    float ParagraphHeight(const std::string& text, float width, float size);

    /// How all that is painted from now on lies on the canvas.
    struct Layer
    {
        glm::mat3 place{1};  // turned, scaled and moved
        float opacity = 1;
        glm::vec2 clipLow{-1e5f}, clipHigh{1e5f};  // what lies outside is cut off

        Rect ToCanvas(Rect rect) const;  // what encloses it there
        Layer CutTo(Rect rect) const;
    };
    const Layer& GetLayer() const { return layer; }
    void SetLayer(const Layer& newLayer) { layer = newLayer; }

    /// What is painted between the two calls is cut off at the rectangle.
    void BeginClip(Rect rect);
    void EndClip() { layer = layerOutsideClip; }

    static constexpr float SmallestText = 24;

private:
    struct Part  // of a text
    {
        size_t from, to;
    };

    void Quad(glm::vec2 low, glm::vec2 high, glm::vec2 localHigh, glm::vec4 shape, glm::vec4 top, glm::vec4 bottom,
              glm::vec2 uvLow, glm::vec2 uvHigh);
    void Add(ScreenVertex (&corners)[4]);
    void AddCutOff(const ScreenVertex (&corners)[4]);

    int PixelsOf(float size) const;
    float Advance(const StyledLetter& letter, float size);
    float BoldPixels(float size) const;
    float WidthOf(const StyledText& text, Part part, float size);
    void Shorten(StyledText& text, size_t from, float width, float size);
    std::vector<Part> LinesOf(const StyledText& text, float width, float size);
    void PaintLetters(const StyledText& text, Part part, glm::vec2 place, float size, const Color& color, Align align,
                      size_t end = -1);
    void PaintMouseButton(glm::vec2 middle, float size, int button, const Color& color);

    GlyphAtlas& glyphs;
    float pixelsPerUnit;
    glm::vec2 canvas;
    Layer layer, layerOutsideClip;
    std::vector<ScreenVertex> vertices;
    std::vector<OwnTexture> ownTextures;
};
