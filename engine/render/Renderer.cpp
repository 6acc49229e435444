#include "engine/render/Renderer.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

using namespace glm;

enum TextureUnit
{
    ShadowUnit,
    GlyphUnit,
    PaintUnit
};

static constexpr vec3 Grade{1, 1.04f, 0.2f};  // exposure, saturation, vignette
static constexpr size_t MostLamps = 8;

Renderer::Renderer(const RendererSettings& settings)
    : settings(settings), worldProgram(settings.shaderFolder, "world", "world", "", settings.isForPhones),
      signProgram(settings.shaderFolder, "sign", "world", "#define SIGN\n", settings.isForPhones),
      shadowProgram(settings.shaderFolder, "shadow", "shadow", "", settings.isForPhones),
      skyProgram(settings.shaderFolder, "sky", "sky", "", settings.isForPhones),
      contactProgram(settings.shaderFolder, "contact", "contact", "", settings.isForPhones),
      glowProgram(settings.shaderFolder, "glow", "glow", "", settings.isForPhones),
      screenProgram(settings.shaderFolder, "ui", "ui", "", settings.isForPhones),
      targets(std::make_unique<Targets>(settings.size, settings.shadowSize, settings.samples)),
      glyphs(settings.textFont, settings.pictureFont)
{
}

void Renderer::Resize(ivec2 size)
{
    settings.size = size;
    targets = std::make_unique<Targets>(size, settings.shadowSize, settings.samples);
}

void Renderer::DrawWorld(const FrameList& frame, const Camera& camera, const Light& light, float seconds)
{
    costs = {};
    glyphs.MakeRoom();
    const mat4 view = camera.Projection(WidthToHeight()) * camera.View();
    const ShadowView sun = LookFromSun(camera, light);
    glFrontFace(GL_CW);  // space is left-handed
    glEnable(GL_CULL_FACE);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_BLEND);
    DrawShadows(frame, camera, sun);

    targets->BeginPicture();
    targets->BindShadow(ShadowUnit);
    paints.Bind(PaintUnit);
    const PassBatches seen = BatchForEye(frame.things, camera, WidthToHeight());
    meshes.Prepare(seen.solid, seen.instances);
    meshes.Prepare(seen.glass, seen.instances);
    worldProgram.Use();
    SetLight(worldProgram, frame, camera, light, sun);
    DrawSolids(seen.solid);
    DrawSky(camera, light);

    // From here on everything is see-through and leaves the depth as it is.
    glDepthMask(false);
    glEnable(GL_BLEND);
    DrawContacts(frame, view, light);
    signProgram.Use();
    SetLight(signProgram, frame, camera, light, sun);
    DrawSigns(frame);
    worldProgram.Use();
    DrawSolids(seen.glass);
    DrawGlow(frame, camera, view, light, seconds);
    targets->FinishPicture();
}

Renderer::ShadowView Renderer::LookFromSun(const Camera& camera, const Light& light) const
{
    // A square of floor before the camera.
    const float half = settings.shadowWidth / 2;
    const vec3 ahead = camera.target - camera.eye;
    vec3 middle = camera.eye + normalize(vec3(ahead.x, 0, ahead.z)) * (half * 0.55f);
    middle.y = 0;
    const mat4 view = lookAtLH(middle + light.direction * 60.0f, middle, vec3(0, 1, 0));
    return {orthoLH_NO(-half, half, -half, half, 5.0f, 120.0f) * view, settings.shadowWidth / settings.shadowSize};
}

void Renderer::DrawShadows(const FrameList& frame, const Camera& camera, const ShadowView& sun)
{
    targets->BeginShadow();
    const PassBatches casters = BatchForShadow(frame.things, sun.toClip, camera);
    meshes.Prepare(casters.solid, casters.instances);
    shadowProgram.Use();
    shadowProgram.Set("uView", sun.toClip);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2);
    DrawSolids(casters.solid);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void Renderer::DrawSolids(const std::vector<GpuMeshes::Batch>& batches)
{
    for (const GpuMeshes::Batch& batch : batches)
    {
        costs.triangles += meshes.Draw(batch);
        ++costs.drawCalls;
    }
}

void Renderer::DrawSky(const Camera& camera, const Light& light)
{
    const mat4 turnOnly = mat4(mat3(camera.View()));
    skyProgram.Use();
    skyProgram.Set("uBack", inverse(camera.Projection(WidthToHeight()) * turnOnly));
    skyProgram.Set("uZenith", light.zenith);
    skyProgram.Set("uHorizon", light.horizon);
    skyProgram.Set("uGlow", light.glow);
    skyProgram.Set("uSunDir", vec4(light.direction, 0));
    skyProgram.Set("uScreen", vec2(settings.size));
    skyProgram.Set("uGrade", Grade);
    skyProgram.Set("uStars", light.stars);
    glDisable(GL_CULL_FACE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glEnable(GL_CULL_FACE);
    ++costs.drawCalls;
}

void Renderer::DrawContacts(const FrameList& frame, const mat4& view, const Light& light)
{
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ZERO, GL_SRC_COLOR);
    contactProgram.Use();
    contactProgram.Set("uView", view);
    contactProgram.Set("uContactColor", light.contact);
    costs.drawCalls += contactStream.Draw(ContactTriangles(frame.contacts));
}

void Renderer::DrawSigns(const FrameList& frame)
{
    const std::vector<SignVertex> vertices = SignTriangles(frame.texts, glyphs);
    glyphs.Bind(GlyphUnit);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(-1, -2);
    costs.drawCalls += signStream.Draw(vertices);
    glDisable(GL_POLYGON_OFFSET_FILL);
    glEnable(GL_CULL_FACE);
}

void Renderer::DrawGlow(const FrameList& frame, const Camera& camera, const mat4& view, const Light& light,
                        float seconds)
{
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glowProgram.Use();
    glowProgram.Set("uView", view);
    costs.drawCalls += glowStream.Draw(GlowTriangles(frame, camera, light.lamps, seconds));
}

void Renderer::SetLight(const ShaderProgram& program, const FrameList& frame, const Camera& camera, const Light& light,
                        const ShadowView& sun) const
{
    const mat4 toTexture = translate(mat4(1), vec3(0.5f)) * scale(mat4(1), vec3(0.5f));
    program.Set("uView", camera.Projection(WidthToHeight()) * camera.View());
    program.Set("uShadow", toTexture * sun.toClip);
    program.Set("uSunDir", vec4(light.direction, sun.metresPerTexel));
    program.Set("uEye", camera.eye);
    program.Set("uScreen", vec2(settings.size));
    program.Set("uSunColor", light.sun);
    program.Set("uSkyColor", light.sky);
    program.Set("uGroundColor", light.floor);
    program.Set("uSideColor", light.side);
    program.Set("uSideDir", normalize(settings.openSide));
    program.Set("uEyeLight", light.eye);
    program.Set("uFog", vec4(light.haze, light.hazeDensity));
    program.Set("uGrade", Grade);
    program.Set("uShadowMap", ShadowUnit);
    program.Set("uAtlas", GlyphUnit);
    program.Set("uPaints", PaintUnit);

    // The lamps nearest to a point between the eye and what it looks at.
    std::vector<LampSpot> lamps;
    if (light.lamps > 0.01f)
        std::copy_if(frame.lamps.begin(), frame.lamps.end(), std::back_inserter(lamps),
                     [](const LampSpot& lamp) { return lamp.reach > 0; });
    const vec3 middle = (camera.eye + camera.target) * 0.5f;
    std::sort(lamps.begin(), lamps.end(),
              [middle](const LampSpot& a, const LampSpot& b)
              { return distance(a.position, middle) < distance(b.position, middle); });
    lamps.resize(std::min(lamps.size(), MostLamps));

    const vec3 bulb = vec3(1, 0.827f, 0.627f) * vec3(1, 0.827f, 0.627f);
    std::vector<vec4> places;
    std::vector<vec3> colors;
    for (const LampSpot& lamp : lamps)
    {
        places.push_back(vec4(lamp.position, lamp.reach));
        colors.push_back(bulb * lamp.power * light.lamps);
    }
    program.Set("uLampCount", static_cast<int>(lamps.size()));
    program.Set("uLampPos", places);
    program.Set("uLampColor", colors);
}

void Renderer::DrawScreen(const ScreenPainter& painter)
{
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glyphs.Bind(GlyphUnit);
    screenProgram.Use();
    screenProgram.Set("uCanvas", painter.Canvas());
    screenProgram.Set("uAtlas", GlyphUnit);
    screenStream.Draw(painter.Vertices());
}

std::vector<uint8_t> Renderer::ReadPicture() const
{
    const ivec2 size = settings.size;
    std::vector<uint8_t> pixels(size.x * size.y * 4), picture;
    glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (size_t i = 0; i < pixels.size(); i += 4)
        picture.insert(picture.end(), &pixels[i], &pixels[i + 3]);
    return picture;
}
