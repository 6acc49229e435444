#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <string_view>

/// One frame of everything, in the order that all parts of the game rely on.
namespace Loop
{
/// Without a window each frame lasts one physics step.
void RunFrame(float realSeconds);

/// The moment as the last frame has left it. Nothing of the game goes on by that.
void Draw();

/// Frame after frame in the open window, until the player leaves.
void RunInWindow();

/// The game is closed: nothing of it is left, so that another run can begin.
void EndRun();

inline glm::ivec2 pictureSize{0};                 // what frames draw; without a size they draw nothing
inline std::map<std::string_view, double> costs;  // of the last frame: milliseconds by service
}  // namespace Loop
