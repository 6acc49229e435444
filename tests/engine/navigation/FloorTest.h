/*
 * Gives navigation tests a world that already has a floor, and helpers that put solid boxes and
 * chairs on it.
 */
#pragma once
#include "engine/physics/BoxCollider.h"
#include "tests/GameTest.h"

/// A floor of 12 x 12 m for people to walk on.
class FloorTest : public GameTest
{
protected:
    // The box is 1 m thick and its middle lies half a metre below FloorHeight, so its upper side
    // is exactly at FloorHeight.
    FloorTest() { AddSolid({0, FloorHeight - 0.5f, 0}, {12, 1, 12}); }

    static SceneObject* AddSolid(glm::vec3 middle, glm::vec3 size, int layer = 0)
    {
        SceneObject* solid = World::AddObject("solid");
        solid->layer = layer;
        solid->SetPosition(middle);
        solid->AddComponent<BoxCollider>()->SetSize(size);
        return solid;
    }
    // The middle is half the chair's height above the floor, so the chair stands on it and its top
    // is at 0.63.
    static SceneObject* AddChair(float x, float z)
    {
        return AddSolid({x, FloorHeight + 0.25f, z}, {0.4f, 0.5f, 0.4f}, Furniture);
    }

    static constexpr float FloorHeight = 0.13f;
    static constexpr int Furniture = 12;
};
