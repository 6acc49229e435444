/*
 * Turns contact shadows, writing and soft spots into quads of six vertices each, in lists that the
 * caller keeps, so their memory serves again. Shadows and writing follow the place of their thing,
 * while glow is spread along the eye's right and up and so faces it. Writing takes its letters
 * from the GlyphAtlas, which may add new ones: bind the atlas after ListSigns, or the texture
 * lacks them, and do not clear it before the signs are drawn.
 */
#include "engine/render/FlatShapes.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>

using namespace glm;

static constexpr vec2 QuadCorners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, -1}, {1, 1}, {-1, 1}};

void ListContacts(const SeenThings& seen, const std::vector<FrameList::Contact>& others,
                  std::vector<ContactVertex>& vertices)
{
    vertices.clear();
    const auto add = [&](const ContactShadow& shadow, const mat4& place)
    {
        // Just above the floor, or the two surfaces would flicker through each other.
        constexpr float Height = 0.004f;
        // A corner cannot be rounder than the shorter half side: half sides of 0.1 and 0.2 cap the
        // radius at 0.1.
        const float radius = std::min({shadow.cornerRadius, shadow.half.x, shadow.half.y});
        for (vec2 corner : QuadCorners)
        {
            // The quad reaches beyond the shadow by its softness, so that the blurred edge has
            // room to fade.
            const vec2 local = corner * (shadow.half + shadow.softness);
            const vec2 flat = shadow.middle + local;
            vertices.push_back({vec3(place * vec4(flat.x, Height, flat.y, 1)), local,
                                vec4(shadow.half, radius, shadow.softness), shadow.strength});
        }
    };
    for (const auto& [thing, level] : seen)
    {
        const std::vector<ContactShadow>& shadows = thing->model->contacts;
        if (!thing->isOnFloor || shadows.empty())
            continue;
        // From afar the one under the whole thing is enough; it comes last.
        for (size_t i = level == 0 ? 0 : shadows.size() - 1; i < shadows.size(); ++i)
            add(shadows[i], thing->place);
    }
    for (const auto& [shadow, place] : others)
        add(shadow, place);
}

/// One line, read from +z.
static void AddWriting(const SignText& text, const FrameList::Thing& thing, GlyphAtlas& glyphs,
                       std::vector<SignVertex>& vertices)
{
    const mat4 place = thing.place * text.place;
    constexpr int Pixels = 96;
    // Letters are drawn at 96 pixels and scaled to the line: a height of 0.48 makes each pixel
    // 0.005. Pictures have a size of their own and so need their own scale.
    const float scale = text.height / Pixels, pictureScale = text.height / GlyphAtlas::PictureSize;
    const std::u32string letters = LettersOf(text.words);
    // The width must be known before the first letter is placed, as the line is centred on its
    // origin. Both passes have to add the same advances.
    float width = 0;
    for (char32_t letter : letters)
    {
        const Glyph& glyph = glyphs.Find(letter, Pixels);
        width += glyph.advance * (glyph.isPicture ? pictureScale : scale);
    }

    const vec3 normal = normalize(vec3(place[2]));
    float pen = -width / 2;
    for (char32_t letter : letters)
    {
        const Glyph& glyph = glyphs.Find(letter, Pixels);
        const float size = glyph.isPicture ? pictureScale : scale;
        // A letter's offset leads from the pen on the baseline to the top left of its bitmap.
        // Pictures start at the pen, with their top at 0.9 of the line's height.
        const vec2 topLeft = glyph.isPicture ? vec2(pen, text.height * 0.9f) : vec2(pen, 0) + glyph.offset * size;
        for (vec2 corner : QuadCorners)
        {
            const vec2 share = corner * 0.5f + 0.5f;  // from the top left
            const vec2 flat = topLeft + vec2(share.x, -share.y) * glyph.size * size;
            const vec4 spot{-flat.x, flat.y, 0, 1};  // space is left-handed: whoever reads from +z sees x run left
            // Row 1 of the text's matrix gives the spot's height within the thing, before the
            // thing itself is placed. So a sign sways by how high it sits on its thing, not in the
            // world.
            const float sway = thing.isInBreeze ? text.sway.At(dot(row(text.place, 1), spot)) : 0;
            vertices.push_back({vec3(place * spot), normal, glyph.isPicture ? vec3(1) : text.color,
                                mix(glyph.uvLow, glyph.uvHigh, share), thing.GetDepthShare(), sway});
        }
        pen += glyph.advance * size;
    }
}

void ListSigns(const SeenThings& seen, GlyphAtlas& glyphs, std::vector<SignVertex>& vertices)
{
    vertices.clear();
    for (const auto& [thing, level] : seen)
        if (thing->texts)
            for (const SignText& text : *thing->texts)
                AddWriting(text, *thing, glyphs, vertices);
}

void ListGlow(const FrameList& frame, const SeenThings& seen, const ViewPoint& eye, float lampPower, vec3 daylight,
              float seconds, std::vector<GlowVertex>& vertices)
{
    const vec3 right = eye.rotation * vec3(1, 0, 0), up = eye.rotation * vec3(0, 1, 0);
    vertices.clear();
    const auto add = [&](vec3 middle, float radius, vec4 color, float sway = 0)
    {
        for (vec2 corner : QuadCorners)
            vertices.push_back({middle + (right * corner.x + up * corner.y) * radius, corner, color, sway});
    };

    // A bright one close round the bulb and a wide faint one; alpha 0 only adds light.
    const vec3 warm{1, 0.72f, 0.38f};
    if (lampPower > 0.01f)
        for (const LampSpot& lamp : frame.lamps)
        {
            // In front of the lantern that it is in, or that would cut a disc out of it.
            const vec3 before = lamp.position + normalize(eye.eye - lamp.position) * std::max(0.12f, lamp.halo * 0.6f);
            add(before, lamp.halo, vec4(warm * lampPower * 0.55f, 0), lamp.sway.atZero);
            add(before, lamp.halo * 2.6f, vec4(warm * lampPower * 0.16f, 0), lamp.sway.atZero);
        }

    constexpr int Puffs = 7;
    for (const auto& [thing, level] : seen)
        for (const SteamSpot& steam : thing->model->steams)
            for (int i = 0; i < Puffs; ++i)
            {
                // Puffs start a seventh of the way apart, and each rises once in 7 / 2.5 = 2.8
                // seconds before it starts again at the bottom.
                const float rise = fract((i + seconds * 2.5f) / Puffs);
                const vec3 drift{sin(rise * 5 + i * 2.4f) * 0.03f, rise * steam.height, cos(i * 1.7f) * 0.03f};
                // Zero at both ends of the way, so the jump from top to bottom is not seen.
                // Halfway up it is 0.2 * 0.5 * 1 = 0.1.
                const float opacity = 0.2f * (1 - rise) * (0.5f + rise) * smoothstep(0.0f, 0.1f, rise);
                // The colour is multiplied by the opacity here, as the glow vertices expect it.
                add(vec3(thing->place * vec4(steam.position, 1)) + drift, 0.05f + 0.1f * rise,
                    vec4(vec3(1, 0.98f, 0.94f) * daylight * opacity, opacity));
            }
    // Discs with alpha 0 shine themselves, so daylight must not dim them at night.
    for (const FrameList::Disc& disc : frame.discs)
        add(disc.position, disc.radius, vec4(vec3(disc.color) * (disc.color.a > 0 ? daylight : vec3(1)), disc.color.a));
}
