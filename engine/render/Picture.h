#pragma once
#include "engine/render/PictureSettings.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

class Camera;
class GlyphAtlas;
class ScreenPainter;
struct FrameCosts;

/// What the player sees: the world, as the active camera shows it, and screens on top.
/// Drawing needs a current OpenGL context.
namespace Picture
{
inline PictureSettings settings;

/// Somebody plays: no frame waits for looks that are still being made, but the first one of a scene or an image.
inline bool isLive = false;

// A frame, from top to bottom.
void ShowBoard(const ScreenPainter& screen, const glm::mat4& place);  // in the world; `place` leads from its canvas
void Draw(glm::ivec2 size);                                           // the world, and the images of other cameras
void Blur();                                                          // for what lies behind a window of the game
void Paint(const ScreenPainter& screen);                              // on top
void ShowInWindow(glm::ivec2 windowSize);

// The last one.
std::vector<std::uint8_t> Read();    // RGB, bottom row first
bool Save(const std::string& file);  // as PNG
float GetWidthToHeight();
const FrameCosts& GetCosts();  // of its world

/// The world as the active camera sees it now, without screens or signs over heads: as Read. Empty without a window.
std::vector<std::uint8_t> TakeSnapshot(glm::ivec2 size);

/// What a camera with an image sees: a texture; 0 if it has not been drawn.
unsigned GetImage(const Camera& camera);

/// The face of somebody from data/look/crowd.json, or a model from the front, with nothing behind it: a square texture.
/// 0 until her clothes or the model have been made, which begins when they are first asked for.
unsigned GetPortrait(const std::string& name);
bool HasPortrait(const std::string& name);

/// Letters and emoji for signs and screens. They can be measured without OpenGL.
GlyphAtlas& GetGlyphs();

/// Before the OpenGL context goes. Another one may follow.
void Close();
}  // namespace Picture
