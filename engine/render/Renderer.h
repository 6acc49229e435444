#pragma once
#include "engine/render/Batching.h"
#include "engine/render/FlatShapes.h"
#include "engine/render/Light.h"
#include "engine/render/PaintRows.h"
#include "engine/render/PictureSettings.h"
#include "engine/render/ScreenPainter.h"
#include "engine/render/ShaderProgram.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/SmoothTarget.h"
#include "engine/render/TriangleStream.h"

#include <optional>

/// One look at the world.
struct View
{
    ViewPoint eye;
    Light light;
    std::optional<glm::vec4> backdrop;      // in place of the sky
    std::vector<glm::vec3> cutFrom, cutTo;  // corners of boxes that look empty; at most 8
    glm::vec4 freshPaint{0};                // where it spreads from, and how far it has come
    float seconds = 0;                      // moves what has no clock of its own, such as steam and leaves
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
    explicit Renderer(GlyphAtlas& glyphs);

    void DrawWorld(const FrameList& frame, const View& view, const PictureSettings& settings,
                   const SmoothTarget& target);
    void DrawScreen(const ScreenPainter& painter, const DrawTexture& picture);

    void MakeRoom() { meshes.MakeRoom(); }  // while nobody sees a new scene yet

    PaintRows& Paints() { return paints; }
    const FrameCosts& Costs() const { return costs; }  // of the last world

private:
    struct ShadowView
    {
        glm::mat4 toClip;
        float metresPerTexel;
    };
    /// What the passes of one world share.
    struct Pass
    {
        const FrameList& frame;
        const View& view;
        const PictureSettings& settings;
        glm::ivec2 size;
        glm::mat4 projection;
        glm::mat4 toClip;
        ShadowView sun;
    };
    ShadowView LookFromSun(const View& view, const PictureSettings& settings) const;

    void DrawShadows(const Pass& pass);
    void DrawSolids(const std::vector<GpuMeshes::Batch>& batches);
    void DrawSheer(const std::vector<GpuMeshes::Batch>& batches);
    void DrawSky(const Pass& pass);
    void DrawContacts(const Pass& pass);
    void DrawSigns();
    void DrawGlow(const Pass& pass);
    void DrawBoards(const Pass& pass);
    void DrawPainted(const ScreenPainter& screen, const glm::mat4& toClip);
    void SetLight(const ShaderProgram& program, const Pass& pass) const;
    void SetLamps(const ShaderProgram& program, const Pass& pass) const;

    ShaderProgram worldProgram, cutProgram, signProgram, shadowProgram, skyProgram, contactProgram, glowProgram,
        screenProgram;
    std::unique_ptr<ShadowMap> shadowMap;
    GpuMeshes meshes;
    PaintRows paints;
    GlyphAtlas& glyphs;
    ViewBatches casters, batches;
    std::vector<ContactVertex> contacts;
    std::vector<SignVertex> signs;
    std::vector<GlowVertex> glow;
    TriangleStream contactStream{3, 2, 4, 1};
    TriangleStream signStream{3, 3, 3, 2, 1, 1};
    TriangleStream glowStream{3, 2, 4, 1};
    TriangleStream screenStream{2, 2, 4, 4, 2};
    FrameCosts costs;
};
