#pragma once
#include "engine/physics/CapsuleCollider.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/player/view/SmoothLook.h"
#include "tests/PlayerHands.h"
#include "tests/engine/physics/PhysicsTest.h"

/// The real player among a few solids, moved by her keys.
class PlayerTest : public PhysicsTest
{
protected:
    /// She looks along z and can move at once.
    void AddPlayer(glm::vec3 feet = glm::vec3(0))
    {
        const SceneObject& original = *World::GetTemplate("Player");
        player = World::Instantiate(original, {.position = feet + glm::vec3(0, 0.785f, 0)})->GetComponent<Player>();
        she = player->controller.Get();
        Play(0.52f);
    }
    glm::vec3 GetFeet() const
    {
        const glm::vec3 middle = player->object->GetPosition();
        return {middle.x, she->capsule->GetBounds().low.y, middle.z};
    }
    void Look(float pitch, float yaw) { player->smoothLook->SetRotation(pitch, yaw); }

    /// Starts anew, with another case.
    void Clear()
    {
        Loop::EndRun();
        keys = PlayerHands([this] { PlayFrame(); });
    }

    Ref<Player> player;
    PlayerMovement* she = nullptr;
    PlayerHands keys{[this] { PlayFrame(); }};
};
