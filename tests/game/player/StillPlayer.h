#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/Walker.h"
#include "engine/scene/World.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

/// A player who stays where she is put, even in the air, with her eyes at that place.
inline Player* AddStillPlayer()
{
    auto* const player = World::Instantiate(*World::GetTemplate("Player"))->GetComponent<Player>();
    player->controller->SetEnabled(false);
    player->object->GetComponent<Walker>()->SetEnabled(false);
    player->object->GetComponent<Body>()->SetKinematic(true);
    player->object->SetPosition({0, -player->controller->standingCamHeight, 0});
    return player;
}
