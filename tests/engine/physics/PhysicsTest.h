/*
 * Gives the physics tests boxes and a floor, put into the world in one call.
 */
#pragma once
#include "engine/physics/BoxCollider.h"
#include "tests/GameTest.h"

/// A run with a few solids.
class PhysicsTest : public GameTest
{
protected:
    SceneObject* AddBox(const std::string& name, glm::vec3 position, glm::vec3 size = glm::vec3(1))
    {
        SceneObject* object = World::AddObject(name);
        object->SetPosition(position);
        object->AddComponent<BoxCollider>()->SetSize(size);
        return object;
    }
    // Its middle lies half its height below zero, so one stands on it at y = 0.
    SceneObject* AddFloor() { return AddBox("floor", {0, -0.5f, 0}, {60, 1, 60}); }
};
