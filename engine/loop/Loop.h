#pragma once

/// One frame of everything, in the order that all parts of the game rely on.
namespace Loop
{
/// Without a window each frame lasts one physics step.
void RunFrame(float realSeconds);

/// The game is closed: nothing of it is left, so that another run can begin.
void EndRun();
}  // namespace Loop
