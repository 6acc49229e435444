#pragma once

/// Keeps the keys that the player has changed, from one run to the next.
namespace RebindSaveLoad
{
void OnLoadBindings();  // when the run begins, before anybody can change or save them
void OnSaveBindings();
}  // namespace RebindSaveLoad
