#pragma once
#include "engine/render/Batching.h"
#include "engine/render/Camera.h"
#include "engine/render/FlatShapes.h"
#include "engine/render/Light.h"
#include "engine/render/PaintRows.h"
#include "engine/render/ScreenPainter.h"
#include "engine/render/ShaderProgram.h"
#include "engine/render/Targets.h"
#include "engine/render/TriangleStream.h"

struct RendererSettings
{
    std::string shaderFolder;
    std::string textFont = "/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf";
    std::string pictureFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
    glm::ivec2 size{1280, 720};
    int shadowSize = 2048;
    int samples = 4;                       // smooth edges; 0 = off, for weak machines and quick tests
    float shadowWidth = 24;                // metres that the shadow map covers
    glm::vec3 openSide{-0.4f, 0.35f, -1};  // where extra light enters the room
    bool isForPhones = false;
};

struct FrameCosts
{
    int drawCalls = 0;
    size_t triangles = 0;
};

/// Draws frames in passes: shadow, world, sky, contact shadows, signs, glass, halos, and screens on top.
/// Needs a current OpenGL context.
class Renderer
{
public:
    explicit Renderer(const RendererSettings& settings);

    void DrawWorld(const FrameList& frame, const Camera& camera, const Light& light, float seconds = 0);

    /// For what lies behind a window of the game.
    void BlurWorld() { targets->BlurPicture(); }
    void DrawScreen(const ScreenPainter& painter);
    void ShowInWindow(glm::ivec2 windowSize) { targets->ShowPicture(windowSize); }

    /// Of the picture, not of the window: phones draw at 70 %.
    void Resize(glm::ivec2 size);

    /// The finished picture, RGB, bottom row first.
    std::vector<uint8_t> ReadPicture() const;

    PaintRows& Paints() { return paints; }
    GlyphAtlas& Glyphs() { return glyphs; }
    const FrameCosts& Costs() const { return costs; }  // of the last world

private:
    struct ShadowView
    {
        glm::mat4 toClip;
        float metresPerTexel;
    };
    ShadowView LookFromSun(const Camera& camera, const Light& light) const;

    void DrawShadows(const FrameList& frame, const Camera& camera, const ShadowView& sun);
    void DrawSolids(const std::vector<GpuMeshes::Batch>& batches);
    void DrawSky(const Camera& camera, const Light& light);
    void DrawContacts(const FrameList& frame, const glm::mat4& view, const Light& light);
    void DrawSigns(const FrameList& frame);
    void DrawGlow(const FrameList& frame, const Camera& camera, const glm::mat4& view, const Light& light,
                  float seconds);
    void SetLight(const ShaderProgram& program, const FrameList& frame, const Camera& camera, const Light& light,
                  const ShadowView& sun) const;

    float WidthToHeight() const { return float(settings.size.x) / settings.size.y; }

    RendererSettings settings;
    ShaderProgram worldProgram, signProgram, shadowProgram, skyProgram, contactProgram, glowProgram, screenProgram;
    std::unique_ptr<Targets> targets;
    GpuMeshes meshes;
    PaintRows paints;
    GlyphAtlas glyphs;
    TriangleStream contactStream{3, 2, 4, 1};
    TriangleStream signStream{3, 3, 3, 2};
    TriangleStream glowStream{3, 2, 4};
    TriangleStream screenStream{2, 2, 4, 4, 2};
    FrameCosts costs;
};
