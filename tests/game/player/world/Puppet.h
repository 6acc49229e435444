#pragma once
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Walker.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"

/// The player's body, which does nothing by itself: the test says how it moves.
inline PlayerMovement& AddPuppet(glm::vec3 position)
{
    SceneObject* puppet = World::AddObject("puppet");
    puppet->SetPosition(position);
    puppet->AddComponent<CapsuleCollider>();
    puppet->AddComponent<Body>()->SetGravity(false);
    puppet->AddComponent<Walker>()->SetEnabled(false);
    puppet->AddComponent<Player>()->SetEnabled(false);
    auto* movement = puppet->AddComponent<PlayerMovement>();
    movement->SetEnabled(false);
    return *movement;
}
