#include "game/core/GameInit.h"

#include "engine/scene/World.h"

void GameInit::Init()
{
    if (const SceneObject* game = World::GetTemplate("Game"))
        World::Instantiate(*game);
}
