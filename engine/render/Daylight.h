#pragma once
#include "engine/base/Color.h"
#include "engine/render/Light.h"

/// The light that falls on the world. Who drives the clock sets it, also bit by bit.
namespace Daylight
{
/// All of it, as data/look/day.json has it for that hour.
void SetHour(float hour);

/// Only the sky and its stars, from those that are set (0) to those of midnight (1). Dusk keeps its colours for long.
void BlendSky(float night);

/// As it is now. At first it is noon.
Light& GetLight();
Light GetLightOf(float hour);

/// A colour as Light holds it.
glm::vec3 Shine(const Color& color, float power = 1);
}  // namespace Daylight
