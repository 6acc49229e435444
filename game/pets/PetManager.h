#pragma once
#include "engine/scene/Managers.h"
#include "game/core/items/ItemPrice.h"

class BuildItem;
class Particles;
class Pet;
class PetData;
class PetHouseData;

/// Something to feed pets with.
struct PetFood
{
    ItemPrice price;
    int xpAddition = 0;  // points that a pet grows by
    const BuildItem* item = nullptr;

    void Describe(Description& description);
    bool IsInBag() const;  // then the player need not buy it
};

/// Lets the pet that the player has chosen live in this scene, in the house that she has chosen for it. Where there is
/// no place for a house, it goes with her.
class PetManager : public SceneInstance<PetManager>
{
public:
    void Describe(Description& description) override;

    // In her record; null if she has chosen none.
    const PetData* GetEquippedPet() const;
    const PetHouseData* GetEquippedPetHouse() const;
    void EquipPet(const PetData& pet);
    void UnequipPet();
    void EquipPetHouse(const PetHouseData& house);
    void OnUIClosed();  // the window where she chooses: now the scene follows, and all is saved
    void ActivateDeactivateEquippedPet(bool isActive);  // for data: it is not in every picture

    PetFood normalFood, premiumFood;
    bool CanFeedPet(const PetData& pet) const;              // it is hungry, and still grows
    void FeedPet(const PetFood& food, const PetData& pet);  // from her bag, or she pays; if she cannot, she is told

    void PlayPuff(glm::vec3 place);  // somebody has come or gone

protected:
    void OnStarted() override;

private:
    void SpawnPet();
    void DespawnPet();
    void SpawnPetHouse();

    Ref<SceneObject> petSpawnPos, petHousePos;
    Ref<SceneObject> petDefaultHouse;  // stands there until she chooses one
    Ref<Particles> puff;

    Ref<Pet> spawnedPet;
    Ref<SceneObject> spawnedHouse;
};
