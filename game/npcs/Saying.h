#pragma once
#include <string>

class SceneObject;

namespace Saying
{
/// Shows it over somebody's head for a while, in place of what was there.
void Show(SceneObject& person, const std::string& text, float seconds);

/// The same for somebody who calls all over the place.
void Shout(SceneObject& person, const std::string& text, float seconds);
}  // namespace Saying
