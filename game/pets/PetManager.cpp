/*
 * Keeps a pet and a house in the scene in step with the ids in the save record. Equipping a house
 * swaps it at once, whereas equipping a pet changes only the record; OnUIClosed later compares
 * that with the pet in the scene and swaps them if they differ. Feeding checks everything first,
 * then changes points, cooldown and bag or money together.
 */
#include "game/pets/PetManager.h"

#include "engine/render/Particles.h"
#include "engine/scene/Describe.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/items/Purchase.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/pets/Pet.h"
#include "game/pets/PetData.h"
#include "game/pets/PetDataManager.h"
#include "game/pets/PetHouseData.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedAsOne.h"

DESCRIBE(PetFood) { FIELDS(price, xpAddition, item); }
DESCRIBE(PetManager)
{
    FIELDS(normalFood, premiumFood, petSpawnPos, petHousePos, petDefaultHouse, puff);
    OPERATION(ActivateDeactivateEquippedPet);
}

// A food without an item is never in the bag, so it has to be paid for.
bool PetFood::IsInBag() const { return item && InventoryManager::Instance()->globalBag.HasItem(item->itemID); }

const PetData* PetManager::GetEquippedPet() const
{
    return PetDataManager::Instance()->GetPet(OfflineDataManager::Instance()->equippedPet);
}

const PetHouseData* PetManager::GetEquippedPetHouse() const
{
    return PetDataManager::Instance()->GetPetHouse(OfflineDataManager::Instance()->equippedPetHouse);
}

void PetManager::EquipPet(const PetData& pet) { OfflineDataManager::Instance()->equippedPet = pet.itemID; }
void PetManager::UnequipPet() { OfflineDataManager::Instance()->equippedPet.clear(); }

void PetManager::EquipPetHouse(const PetHouseData& house)
{
    OfflineDataManager::Instance()->equippedPetHouse = house.itemID;
    SpawnPetHouse();
}

void PetManager::OnStarted()
{
    const auto moveIn = [this]
    {
        SpawnPetHouse();
        SpawnPet();
    };
    // Both spawns read the equipped ids from the save, so they wait until the game is initialized.
    GameManager::WaitUntilInitialize(this, moveIn);
}

void PetManager::OnUIClosed()
{
    // No spawned pet and no chosen pet are both null here, so closing the window without a change
    // causes neither a respawn nor a puff.
    if (const PetData* const before = spawnedPet ? spawnedPet->petData : nullptr; before != GetEquippedPet())
    {
        DespawnPet();
        SpawnPet();
    }
    OfflineDataManager::Instance()->SaveAllData();
}

void PetManager::SpawnPet()
{
    const PetData* const pet = GetEquippedPet();
    if (!pet)
        return;
    // Where the scene has no place for pets, the player's own object becomes the home, and the pet
    // starts at her position.
    SceneObject* const home = petSpawnPos ? petSpawnPos.Get() : PlayerScript::Instance()->object;
    SceneObject& made = *World::Instantiate(
        *pet->GetTemplate(), {.parent = object, .position = home->GetPosition(), .rotation = home->GetRotation()});
    spawnedPet = made.GetComponent<Pet>();
    spawnedPet->Spawn(*pet, home);
    PlayPuff(made.GetPosition());
}

void PetManager::DespawnPet()
{
    if (!spawnedPet)
        return;
    // The position has to be read while the object still exists, so the puff comes before the
    // destruction.
    PlayPuff(spawnedPet->object->GetPosition());
    World::Destroy(spawnedPet->object);
    spawnedPet = nullptr;
}

void PetManager::ActivateDeactivateEquippedPet(bool isActive)
{
    // A call that would change nothing ends here, so no puff appears without a coming or going.
    if (!spawnedPet || spawnedPet->object->IsActive() == isActive)
        return;
    PlayPuff(spawnedPet->object->GetPosition());
    spawnedPet->object->SetActive(isActive);
}

void PetManager::PlayPuff(glm::vec3 place)
{
    puff->object->SetPosition(place);
    puff->Play();
}

void PetManager::SpawnPetHouse()
{
    const PetHouseData* const house = GetEquippedPetHouse();
    // Returning before anything is touched leaves the default house standing if none is chosen or
    // there is no place for one.
    if (!house || !petHousePos)
        return;
    if (petDefaultHouse)
        petDefaultHouse->SetActive(false);
    // A house from an earlier call goes first, so equipping several in a row leaves one standing.
    if (spawnedHouse)
        World::Destroy(spawnedHouse.Get());
    spawnedHouse = World::Instantiate(
        *house->GetTemplate(),
        {.parent = object, .position = petHousePos->GetPosition(), .rotation = petHousePos->GetRotation()});
}

bool PetManager::CanFeedPet(const PetData& pet) const
{
    return !pet.IsFullyGrown() && CooldownManager::Instance()->IsCooldownDone(pet.itemID);
}

void PetManager::FeedPet(const PetFood& food, const PetData& pet)
{
    // Asked once, before anything changes, so the check and the later payment agree on whether the
    // bag or the purse provides the food.
    const bool isInBag = food.IsInBag();
    // The order matters: CanPay is only asked if the pet can eat and the bag lacks the food, so a
    // pet that is not hungry never leads to a question of money.
    if (!CanFeedPet(pet) || (!isInBag && !Purchase::CanPay(food.price)))
        return;
    // Lives until the end of the method, so points, cooldown and payment all fall within its
    // scope.
    const SavedAsOne meal;
    pet.AddPetPoints(food.xpAddition);
    CooldownManager::Instance()->StartCooldown(pet.itemID);
    // The pet in the scene is updated only if it is the one that was fed; any other pet can be fed
    // without being there.
    if (spawnedPet && spawnedPet->petData == &pet)
        spawnedPet->SyncPetLevelData();
    if (isInBag)
        InventoryManager::Instance()->globalBag.DestroyItem(food.item->itemID);
    else
        Purchase::Pay(food.price);
}
