/*
 * Draws the world in a fixed order of passes, and painted screens in it or on top. DrawWorld
 * gathers view, settings and matrices in one Pass, fills the shadow map as seen from the light,
 * then draws solid things, the sky and at last whatever is see-through. The passes share the
 * meshes, the batches of what the eye sees and the OpenGL state that earlier passes leave behind,
 * so they cannot be reordered freely.
 */
#include "engine/render/Renderer.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

using namespace glm;

// A texture is bound to one of these units and the sampler uniform gets the same number. Images in
// screens borrow GlyphUnit for a while.
enum TextureUnit
{
    ShadowUnit,
    GlyphUnit,
    PaintUnit
};

static constexpr size_t MostLamps = 8;

/// Exposure, saturation, vignette. Pictures that lie in others have no dark corners.
static vec3 GradeOf(const View& view, const PictureSettings& settings)
{
    return settings.hasPostEffects ? vec3(1, 1.04f, view.backdrop ? 0 : 0.2f) : vec3(1, 1, 0);
}

Renderer::Renderer(GlyphAtlas& glyphs)
    : worldProgram("world", "world"), cutProgram("world", "world", "#define CUT\n"),
      signProgram("sign", "world", "#define SIGN\n#define CUT\n"), shadowProgram("shadow", "shadow"),
      skyProgram("sky", "sky"), contactProgram("contact", "contact"), glowProgram("glow", "glow"),
      screenProgram("ui", "ui"), glyphs(glyphs)
{
}

void Renderer::DrawWorld(const FrameList& frame, const View& view, const PictureSettings& settings,
                         const SmoothTarget& target)
{
    costs = {};
    const ivec2 size = target.GetSize();
    const mat4 projection = view.eye.Projection(float(size.x) / size.y);
    // Pass keeps references to the arguments, so it must not outlive this call.
    const Pass pass{frame, view, settings, size, projection, projection * view.eye.View(), LookFromSun(view, settings)};
    glFrontFace(GL_CW);  // space is left-handed
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    DrawShadows(pass);

    target.Begin(view.backdrop.value_or(vec4(0)));
    shadowMap->Bind(ShadowUnit);
    paints.Bind(PaintUnit);
    // Comes before Prepare, which needs the batches, and before contacts, signs and glow, which
    // are all listed from GetSeen.
    batches.TakeSeen(frame.things, view.eye, float(size.x) / size.y, settings.finestDetail);
    // The shadow pass prepared the same meshes for its casters, so it must have finished drawing
    // before they are prepared for the eye.
    meshes.Prepare({&batches.GetSolid(), &batches.GetSheer(), &batches.GetGlass()}, batches.GetInstances());
    const ShaderProgram& solidProgram = view.cutFrom.empty() ? worldProgram : cutProgram;
    solidProgram.Use();
    SetLight(solidProgram, pass);
    DrawSolids(batches.GetSolid());
    if (!view.backdrop)
        DrawSky(pass);

    // From here on everything is see-through and leaves the depth as it is.
    glDepthMask(false);
    glEnable(GL_BLEND);
    DrawContacts(pass);
    signProgram.Use();
    SetLight(signProgram, pass);
    DrawSigns();
    // Uniforms stay with their program, so the light set before the solid things still holds.
    // Blending is still as DrawSigns set it.
    solidProgram.Use();
    DrawSheer(batches.GetSheer());
    DrawSolids(batches.GetGlass());
    DrawGlow(pass);
    DrawBoards(pass);
    target.Finish();
}

Renderer::ShadowView Renderer::LookFromSun(const View& view, const PictureSettings& settings) const
{
    // A square of floor before the eye, or all that is seen without perspective.
    const float seenHalf = view.eye.orthographicSize * 1.8f;
    // With a distance of 24, a map of 2048 and an orthographicSize of 5, half is 12 and a texel
    // about 0.012 metres; an orthographicSize of 10 makes half 18. The 0.5 keeps the square from
    // vanishing when shadows are off.
    const float half = std::max({settings.shadowDistance / 2, seenHalf, 0.5f}), texel = 2 * half / settings.shadowSize;
    const vec3 ahead = view.eye.Ahead();
    // Looking level with a half of 12, the middle lies 6.6 metres ahead, so less of the map is
    // spent behind the eye. Looking straight down, it stays below the eye.
    const vec3 middle = view.eye.eye + vec3(ahead.x, 0, ahead.z) * (half * 0.55f);
    // The direction points towards the light. It must not be vertical, or it would be parallel to
    // the up vector and give no valid turn.
    const mat4 turn = lookAtLH(view.light.direction, vec3(0), vec3(0, 1, 0));

    // It moves by whole texels, or the edges of shadows would crawl while the player walks.
    vec3 seen = turn * vec4(middle.x, 0, middle.z, 1);
    // With a texel of 0.5, 3.7 becomes 3.5. Depth needs no such steps.
    seen = vec3(floor(vec2(seen) / texel) * texel, seen.z);
    // Depth reaches 55 metres from the middle towards the light, for tall or high casters, and 60
    // beyond it.
    const mat4 toClip =
        orthoLH_NO(seen.x - half, seen.x + half, seen.y - half, seen.y + half, seen.z - 55, seen.z + 60);
    return {toClip * turn, texel};
}

void Renderer::DrawShadows(const Pass& pass)
{
    // The map exists even when shadows are off, because DrawWorld binds it in any case. It is made
    // anew only when its size changes.
    if (!shadowMap || shadowMap->GetSize() != pass.settings.shadowSize)
        shadowMap = std::make_unique<ShadowMap>(pass.settings.shadowSize);
    shadowMap->Begin();
    if (pass.settings.shadowDistance <= 0)
        return;  // an empty map throws none
    paints.Bind(PaintUnit);
    // Chosen by what the light sees, not the eye: something outside the picture can still throw
    // its shadow into it.
    casters.TakeCasters(pass.frame.things, pass.sun.toClip);
    meshes.Prepare({&casters.GetSolid()}, casters.GetInstances());
    shadowProgram.Use();
    shadowProgram.Set("uView", pass.sun.toClip);
    shadowProgram.Set("uSeconds", pass.view.seconds);
    shadowProgram.Set("uPaints", PaintUnit);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Pushes the stored depth a little away from the light, or lit surfaces would be speckled with
    // their own shadow.
    glPolygonOffset(1.5f, 2);
    DrawSolids(casters.GetSolid());
    glDisable(GL_POLYGON_OFFSET_FILL);
}

// Adds to the costs at each call, so sheer things, drawn twice, count twice.
void Renderer::DrawSolids(const std::vector<GpuMeshes::Batch>& batches)
{
    costs.drawCalls += meshes.Draw(batches);
    costs.triangles += meshes.CountTriangles(batches);
}

void Renderer::DrawSheer(const std::vector<GpuMeshes::Batch>& batches)
{
    if (batches.empty())
        return;
    // First only how near it is: its front is seen through, but not its own inner sides.
    glColorMask(false, false, false, false);
    glDepthMask(true);
    DrawSolids(batches);
    glColorMask(true, true, true, true);
    glDepthMask(false);
    // The same triangles now meet their own depth and pass only because the depth test is
    // GL_LEQUAL; with GL_LESS nothing would appear.
    DrawSolids(batches);
}

void Renderer::DrawSky(const Pass& pass)
{
    const Light& light = pass.view.light;
    // Without the translation the sky stays equally far wherever the eye walks.
    const mat4 turnOnly = mat4(mat3(pass.view.eye.View()));
    // Brightness 0.2 gives 0.6; from a third upwards it is 1.
    const float shine = std::min(length(light.sun) * 3, 1.0f);
    skyProgram.Use();
    skyProgram.Set("uBack", inverse(pass.projection * turnOnly));
    skyProgram.Set("uZenith", light.zenith);
    skyProgram.Set("uHorizon", light.horizon);
    skyProgram.Set("uGlow", light.glow * shine);  // or it would jump where the sun makes way for the moon
    skyProgram.Set("uSunDir", vec4(light.direction, 0));
    skyProgram.Set("uScreen", vec2(pass.size));
    skyProgram.Set("uGrade", GradeOf(pass.view, pass.settings));
    skyProgram.Set("uStars", light.stars);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    ++costs.drawCalls;
}

void Renderer::DrawContacts(const Pass& pass)
{
    glDisable(GL_CULL_FACE);
    // Multiplies what is already there: 1 leaves it alone, 0.5 halves it, and overlapping contacts
    // darken further.
    glBlendFunc(GL_ZERO, GL_SRC_COLOR);
    contactProgram.Use();
    contactProgram.Set("uView", pass.toClip);
    contactProgram.Set("uContactColor", pass.view.light.contact);
    ListContacts(batches.GetSeen(), pass.frame.contacts, contacts);
    costs.drawCalls += contactStream.Draw(contacts);
}

void Renderer::DrawSigns()
{
    ListSigns(batches.GetSeen(), glyphs, signs);
    glyphs.Bind(GlyphUnit);
    // Alpha gets its own factors: 0.5 drawn over an empty picture must leave 0.5, not 0.5 * 0.5.
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Pulls signs towards the eye, so that those lying flat on a surface do not flicker with it.
    glPolygonOffset(-1, -2);
    costs.drawCalls += signStream.Draw(signs);
    glDisable(GL_POLYGON_OFFSET_FILL);
    // DrawContacts had switched this off. DrawSheer needs it, or the inner sides would enter the
    // depth.
    glEnable(GL_CULL_FACE);
}

/// How bright white mist is in that light.
static vec3 MistIn(const Light& light)
{
    // The root turns linear light into brightness on the display: sky and floor of 0.25 alone give
    // 0.5.
    return min(sqrt((light.sky + light.floor) * 0.5f + light.side + light.sun * 0.3f + light.lamps * 0.1f), vec3(1));
}

void Renderer::DrawGlow(const Pass& pass)
{
    glDisable(GL_CULL_FACE);
    // With these factors alpha 0 only adds light and alpha 1 covers what is behind, so both kinds
    // fit into one draw.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glowProgram.Use();
    glowProgram.Set("uView", pass.toClip);
    glowProgram.Set("uSeconds", pass.view.seconds);
    const Light& light = pass.view.light;
    ListGlow(pass.frame, batches.GetSeen(), pass.view.eye, light.lamps, MistIn(light), pass.view.seconds, glow);
    costs.drawCalls += glowStream.Draw(glow);
}

void Renderer::SetLight(const ShaderProgram& program, const Pass& pass) const
{
    const Light& light = pass.view.light;
    // Leads from clip space to texture space: -1 becomes 0 and 1 stays 1, in depth too.
    const mat4 toTexture = translate(mat4(1), vec3(0.5f)) * scale(mat4(1), vec3(0.5f));
    program.Set("uView", pass.toClip);
    program.Set("uSeconds", pass.view.seconds);
    program.Set("uShadow", toTexture * pass.sun.toClip);
    program.Set("uSunDir", vec4(light.direction, pass.sun.metresPerTexel));
    program.Set("uEye", pass.view.eye.eye);
    program.Set("uScreen", vec2(pass.size));
    program.Set("uSunColor", light.sun);
    program.Set("uSkyColor", light.sky);
    program.Set("uGroundColor", light.floor);
    program.Set("uSideColor", light.side);
    // The open side must not be a zero vector, which has no direction to normalize.
    program.Set("uSideDir", normalize(light.openSide));
    program.Set("uEyeLight", light.eye);
    program.Set("uFog", vec4(light.haze, light.hazeDensity));
    program.Set("uGrade", GradeOf(pass.view, pass.settings));
    program.Set("uShadowMap", ShadowUnit);
    program.Set("uHasSoftShadows", pass.settings.hasSoftShadows ? 1 : 0);
    program.Set("uAtlas", GlyphUnit);
    program.Set("uPaints", PaintUnit);
    program.Set("uFreshPaint", pass.view.freshPaint);
    // The count comes from cutFrom alone, so cutTo must hold as many corners in the same order.
    program.Set("uCutCount", static_cast<int>(pass.view.cutFrom.size()));
    program.Set("uCutFrom", pass.view.cutFrom);
    program.Set("uCutTo", pass.view.cutTo);
    SetLamps(program, pass);
}

void Renderer::SetLamps(const ShaderProgram& program, const Pass& pass) const
{
    // Those nearest to what lies right before the eye.
    const float power = pass.view.light.lamps;
    // A copy, because the lamps are sorted and dimmed below while the frame stays as it is.
    std::vector<LampSpot> lamps;
    if (power > 0.01f)
        std::copy_if(pass.frame.lamps.begin(), pass.frame.lamps.end(), std::back_inserter(lamps),
                     [](const LampSpot& lamp) { return lamp.reach > 0; });
    const auto away = [&eye = pass.view.eye](const LampSpot& lamp)
    {
        const vec3 toLamp = lamp.position - eye.eye;
        // The distance to a line from the eye to 4 metres ahead. A lamp 10 metres straight ahead
        // counts as 6 away, one 3 metres behind as 3.
        return length(toLamp - eye.Ahead() * clamp(dot(toLamp, eye.Ahead()), 0.0f, 4.0f));
    };
    std::ranges::sort(lamps, {}, away);

    // The last ones fade, or light would jump while the eye turns.
    const size_t most = std::min(MostLamps, static_cast<size_t>(std::max(pass.settings.lamps, 0)));
    if (lamps.size() > most)
    {
        // How far away the nearest lamp left out is. If that is 7, a lamp at 6.5 keeps half its
        // power and one at 6 all of it. Two lamps that change places at the limit are both dark
        // then, so nothing jumps.
        const float end = away(lamps[most]);
        lamps.resize(most);
        for (LampSpot& lamp : lamps)
            lamp.power *= std::min(end - away(lamp), 1.0f);
    }

    // A display colour; squaring it below makes it roughly linear, so 0.627 becomes about 0.39.
    constexpr vec3 Bulb{1, 0.827f, 0.627f};
    std::vector<vec4> places;
    std::vector<vec3> colors;
    for (const LampSpot& lamp : lamps)
    {
        places.push_back(vec4(lamp.position, lamp.reach));
        colors.push_back(Bulb * Bulb * lamp.power * power);
    }
    program.Set("uLampCount", static_cast<int>(lamps.size()));
    program.Set("uLampPos", places);
    program.Set("uLampColor", colors);
}

void Renderer::DrawBoards(const Pass& pass)
{
    // The depth test is still on, so nearer things of the world hide a board. The frame only
    // points to the screens, which must live until here.
    for (const auto& [screen, place] : pass.frame.boards)
        DrawPainted(*screen, pass.toClip * place);
}

void Renderer::DrawScreen(const ScreenPainter& screen, const DrawTexture& picture)
{
    picture.Begin();
    // On top, only the order of painting decides what covers what.
    glDisable(GL_DEPTH_TEST);
    const vec2 canvas = screen.Canvas();
    // Bottom and top are swapped, so the canvas starts at the upper left and y grows downwards.
    DrawPainted(screen, ortho(0.0f, canvas.x, canvas.y, 0.0f));
}

void Renderer::DrawPainted(const ScreenPainter& screen, const mat4& toClip)
{
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    screen.Glyphs().Bind(GlyphUnit);
    screenProgram.Use();
    screenProgram.Set("uView", toClip);
    screenProgram.Set("uAtlas", GlyphUnit);
    screenStream.Send(screen.Vertices());

    // Vertices are drawn in painting order, with the atlas wherever no image has its own texture.
    // With 30 vertices and an image from 12 to 18, the parts are 0 to 12, 12 to 18 and 18 to 30.
    size_t first = 0;
    for (const auto& [texture, firstVertex, endVertex] : screen.OwnTextures())
    {
        costs.drawCalls += screenStream.DrawPart(first, firstVertex);
        // Takes the atlas's place on the same unit, so the program needs no change. This counts on
        // Bind leaving GlyphUnit active.
        glBindTexture(GL_TEXTURE_2D, texture);
        costs.drawCalls += screenStream.DrawPart(firstVertex, endVertex);
        screen.Glyphs().Bind(GlyphUnit);
        first = endVertex;
    }
    costs.drawCalls += screenStream.DrawPart(first, screen.Vertices().size());
}
