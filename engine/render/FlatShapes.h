#pragma once
#include "engine/render/Camera.h"
#include "engine/render/FrameList.h"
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
};

struct SignVertex  // sign.vert
{
    glm::vec3 position;
    glm::vec3 normal;
    glm::vec3 color;
    glm::vec2 uv;
};

std::vector<ContactVertex> ContactTriangles(const std::vector<FrameList::Contact>& contacts);
std::vector<SignVertex> SignTriangles(const std::vector<SignText>& texts, GlyphAtlas& glyphs);

/// Halos round burning lamps, and steam, which moves with `seconds`.
std::vector<GlowVertex> GlowTriangles(const FrameList& frame, const Camera& camera, float lampPower, float seconds);
