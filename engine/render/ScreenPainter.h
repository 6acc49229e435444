#pragma once
#include "engine/render/GlyphAtlas.h"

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
inline constexpr const char *Paper = "#FFF6E3", *Card = "#FFFDF6", *Inset = "#F6E6C6", *PaperLip = "#DDC69B",
                            *Ink = "#4A3038", *SoftInk = "#8C6F6A", *Mango = "#F5B041", *Green = "#5FAE6A",
                            *GreenLip = "#438A52", *Red = "#D2504A", *RedLip = "#A53A3C", *Sky = "#6FB4D6",
                            *Teak = "#C08552", *DarkTeak = "#85533A", *Key = "#5A404A", *KeyLip = "#2E1E28",
                            *Shadow = "#2E1A2A", *White = "#FFFFFF";
}

/// Paints boxes, texts and pictures on a screen; all of it becomes one draw call, and one more for each image.
/// The canvas is 1080 units high unless told otherwise, with (0, 0) at the top left.
class ScreenPainter
{
public:
    ScreenPainter(GlyphAtlas& glyphs, glm::ivec2 pixels, float canvasHeight = 1080);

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

    void Box(Rect rect, float radius, const char* color, float opacity = 1, float softness = 0);
    void Fade(Rect rect, const char* color, float topOpacity, float bottomOpacity);
    void Line(glm::vec2 from, glm::vec2 to, float thickness, const char* color);
    void Picture(const std::string& emoji, glm::vec2 middle, float size, float opacity = 1);
    void Photo(const Glyph& photo, Rect rect, float radius);

    /// What a camera draws, such as a preview: Camera::GetImage(). It fills the rectangle; 0 shows nothing.
    void Image(unsigned texture, Rect rect, float radius, float opacity = 1);

    /// One line; the place is the middle of its height.
    void Text(const std::string& text, glm::vec2 place, float size, const char* color, Align align = Align::Left);
    float TextWidth(const std::string& text, float size);

    /// One line that is never wider than `width`: it shrinks, then ends with dots.
    void Label(const std::string& text, glm::vec2 place, float width, float size, const char* color,
               Align align = Align::Left);

    /// Lines that stay in the area: they shrink, then end with dots. Align::Middle also centres them in its height.
    void Paragraph(const std::string& text, Rect area, float size, const char* color, Align align = Align::Left);

    /// What is painted between the two calls is cut off at the rectangle. Lines are not.
    void BeginClip(Rect rect);
    void EndClip();

    static constexpr float SmallestText = 24;

private:
    void Quad(glm::vec2 low, glm::vec2 high, glm::vec2 localHigh, glm::vec4 shape, glm::vec4 top, glm::vec4 bottom,
              glm::vec2 uvLow, glm::vec2 uvHigh);
    std::string Shortened(std::string text, float width, float size);
    std::vector<std::string> LinesOf(const std::string& text, float width, float size);

    GlyphAtlas& glyphs;
    float pixelsPerUnit;
    glm::vec2 canvas;
    glm::vec2 clipLow, clipHigh;
    std::vector<ScreenVertex> vertices;
    std::vector<OwnTexture> ownTextures;
};
