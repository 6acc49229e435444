#pragma once
#include "engine/render/Batching.h"
#include "engine/render/GlyphAtlas.h"

// The flat things of the world, as triangles for the shaders of the same name.

struct ContactVertex  // contact.vert
{
    glm::vec3 position;
    glm::vec2 local;
    glm::vec4 shape;
    float strength;
};

struct GlowVertex  // glow.vert
{
    glm::vec3 position;
    glm::vec2 corner;
    glm::vec4 color;
    float sway;
};

struct SignVertex  // sign.vert
{
    glm::vec3 position;
    glm::vec3 normal;
    glm::vec3 color;
    glm::vec2 uv;
    float depthShare;
    float sway;
};

using SeenThings = std::vector<ViewBatches::Seen>;

// Each replaces what the list held.

void ListContacts(const SeenThings& seen, const std::vector<FrameList::Contact>& others,
                  std::vector<ContactVertex>& vertices);
void ListSigns(const SeenThings& seen, GlyphAtlas& glyphs, std::vector<SignVertex>& vertices);

/// Halos round burning lamps, steam, which moves with `seconds`, and all other soft spots. `daylight` falls on what
/// does not shine itself.
void ListGlow(const FrameList& frame, const SeenThings& seen, const ViewPoint& eye, float lampPower, glm::vec3 daylight,
              float seconds, std::vector<GlowVertex>& vertices);
