/*
 * Shows one garden plot and carries out what the player does to it. Each frame it asks the
 * PlantSystem how far the plot's plant is, and when that state differs from the one on show it
 * changes the model, the info panel and the interactions. Planting, fertilizing and harvesting
 * leave the model alone: they change the record, and the next frame sees the new state and draws
 * it. Each of them makes its checks before it changes anything, so a refusal costs the player
 * nothing.
 */
#include "game/activities/garden/Land.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Badge.h"
#include "game/activities/garden/PlantSystem.h"
#include "game/core/audio/AudioManager.h"
#include "game/interaction/PickupPlaceScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/SavedAsOne.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/notify/PopupTextManager.h"

DESCRIBE(Land)
{
    FIELDS(landID, plantModel, PlantInfoUI, durationCounter, plantingInteraction, fertilizerInteraction,
           harvestInteraction, achievements, OnPlantChanged);
    OPERATION(PlantSeed);
    OPERATION(FertilizePlant);
    OPERATION(HarvestPlant);
}

LandData Land::GetLandData() const { return PlantSystem::Instance()->GetLandData(landID); }

// Draws without comparing, because an empty plot equals the initial Unplanted and OnFrame would
// then leave the model and the interactions unset.
void Land::OnEnabled() { UpdatePlantProgress(GetLandData()); }

void Land::OnFrame()
{
    // Fetched anew each frame, as its pointer into the saved list goes stale when plants are added
    // or removed.
    const LandData plant = GetLandData();
    if (plant.GetState() != currentState)
    {
        UpdatePlantProgress(plant);
        OnPlantChanged.Raise();
    }
    if (plant)
        UpdatePlantInfo(plant);
}

void Land::UpdatePlantProgress(const LandData& plant)
{
    currentState = plant.GetState();
    // The state's number ends the name, so a Sprout of "chilli" is "chilli-2". An empty plot has
    // no seedItem to ask.
    plantModel->SetModel(plant ? plant.seedItem->GetModel(currentState) : "");
    PlantInfoUI->SetActive(currentState != PlantState::Unplanted);
    SetActiveInteraction();
}

void Land::SetActiveInteraction()
{
    const bool isFree = currentState == PlantState::Unplanted;
    const bool isRipe = currentState == PlantState::Ripe;
    plantingInteraction->SetActive(isFree);
    fertilizerInteraction->SetActive(!isFree && !isRipe);
    harvestInteraction->SetActive(isRipe);
}

void Land::UpdatePlantInfo(const LandData& plant)
{
    const bool isRipe = currentState == PlantState::Ripe;
    durationCounter->text = isRipe ? "<text=plant-ripe>" : CurrencyFormat::FormatMinutes(plant.saved->currentDuration);
}

static void TakeFromHand() { PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem(); }

void Land::PlantSeed(const BuildItem* item)
{
    const auto* const seed = dynamic_cast<const SeedItem*>(item);
    // Null and items that are no seeds both fail the cast. A plot where something grows refuses
    // too, and the seed stays in the hand.
    if (!seed || GetLandData())
        return;
    const SavedAsOne changes;
    TakeFromHand();
    PlantSystem::Instance()->AddLandData(landID, *seed);
}

void Land::FertilizePlant(const BuildItem* item)
{
    const LandData plant = GetLandData();
    // Needs an item that is not null. The value is 0 for one that is no fertilizer.
    const float saved = PlantSystem::Instance()->GetFertilizerValue(*item);
    const bool isGrowing = plant && plant.GetState() != PlantState::Ripe;
    if (!isGrowing || saved <= 0)
        return;
    const SavedAsOne changes;
    TakeFromHand();
    // This may go below zero: 100 seconds left less 300 gives -200, which the next GetLandData
    // raises to 0, and that is Ripe.
    plant.ReduceDuration(saved);
}

void Land::HarvestPlant()
{
    const LandData plant = GetLandData();
    // Covers the empty plot as well, so seedItem is not null below.
    if (plant.GetState() != PlantState::Ripe)
        return;
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    if (bag.CheckInventoryIsFull())
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    const BuildItem* const harvest = plant.seedItem->harvestItem.GetRandomItem();
    if (!harvest)
        return;

    const SavedAsOne changes;
    bag.AddItem(*harvest, {.notify = true});
    PlantSystem::Instance()->RemoveLandData(landID);
    AchievementManager::Instance()->AddAchievementProgress(achievements, 1);
    AudioManager::Instance()->PlaySFX("buy-item");
}
