/*
 * Reads the key bindings, then instantiates the Game template; without that template it only logs
 * an error.
 */
#include "game/core/GameInit.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/player/input/RebindSaveLoad.h"

void GameInit::Init()
{
    RebindSaveLoad::OnLoadBindings();
    if (const SceneObject* game = World::GetTemplate("Game"))
        World::Instantiate(*game);
    else
        LogError("Cant find Game prefab in Resources folders!");
}
