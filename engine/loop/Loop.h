#pragma once

/// One frame of everything, in the order that all parts of the game rely on.
namespace Loop
{
/// Without a window each frame lasts one physics step.
void RunFrame(float realSeconds);
}  // namespace Loop
