#pragma once
#include "game/ui/localisation/TextID.h"

class SceneObject;

namespace Saying
{
/// Shows it over somebody's head for a while, in place of what was there.
void Show(SceneObject& person, const std::string& text, float seconds);
void Show(SceneObject& person, const TextID& text);  // until one has read it

/// The same for somebody who calls all over the place.
void Shout(SceneObject& person, const std::string& text, float seconds);

/// How well the player sees that somebody says something now, from 0 to 1.
float GetVisibility(const SceneObject& person);
}  // namespace Saying
