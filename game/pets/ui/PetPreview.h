#pragma once
#include "engine/scene/Scene.h"

class Particles;
class Pet;
class PetData;
class PetHouseData;
class PetItemData;

/// Pets and their houses as one sees them on their screen, alive. Those that the player lacks are shadows.
class PetPreview : public Component
{
public:
    void Describe(Description& description) override;

    void ShowPet(const PetData& data);
    void ShowHouse(const PetHouseData& data);

    // Only if it is a pet.
    void PlayTrick();
    void ShowMeal();
    void ShowGrowth();

private:
    void ShowModel(const PetItemData& data);
    void FaceCamera();

    float firstAngle = 0;  // of each model, to the camera
    Ref<Particles> hearts, confetti;
    Ref<SceneObject> model;
    Ref<Pet> pet;
};
