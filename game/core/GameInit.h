#pragma once

/// Brings to life what a run of the game needs from its first moment on, as data/templates/Game.json says.
namespace GameInit
{
void Init();
}
