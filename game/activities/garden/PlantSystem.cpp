/*
 * Counts down the seconds that planted seeds still need, and tells what grows on a plot. The
 * plants themselves are entries in the saved list, found by landID. LandData joins such an entry
 * with its seed and points into the list, so it should be used at once and not kept while plants
 * are added or removed.
 */
#include "game/activities/garden/PlantSystem.h"

#include "engine/scene/Describe.h"
#include "engine/time/Time.h"
#include "game/core/GameManager.h"
#include "game/core/items/DataManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/save/OfflineDataManager.h"

#include <algorithm>

DESCRIBE(FertilizerData) { FIELDS(item, fertilizerValue); }
DESCRIBE(PlantSystem) { FIELDS(fertilizer, seedItem); }

static std::vector<LandSaveData>& Saved() { return OfflineDataManager::Instance()->landPlantList; }

PlantState LandData::GetState() const
{
    return seedItem ? seedItem->GetState(saved->currentDuration) : PlantState::Unplanted;
}

void LandData::ReduceDuration(float seconds) const { saved->currentDuration -= seconds; }

/// A game that is closed lets nothing grow, nor does one that stands still.
void PlantSystem::OnFrame()
{
    if (!GameManager::HasSceneLoaded() || SceneLoadManager::IsInLoading())
        return;
    // The last step may end slightly below zero, which still counts as ripe.
    for (LandSaveData& plant : Saved())
        if (plant.currentDuration > 0)
            plant.currentDuration -= Time::Delta();
}

LandData PlantSystem::GetLandData(const std::string& landID) const
{
    const auto saved = std::ranges::find(Saved(), landID, &LandSaveData::landID);
    if (saved == Saved().end())
        return {};
    const auto* const known = dynamic_cast<const SeedItem*>(DataManager::GetBuildItemData(saved->seedID));
    // An ID that leads to no seed falls back to seedItem, which therefore has to be set.
    const SeedItem* const seed = known ? known : seedItem;
    // With 900 seconds saved and a seed that now takes 600, this writes 600 back, so GetState sees
    // a share of at most 1.
    saved->currentDuration = std::clamp(saved->currentDuration, 0.0f, seed->growDuration);  // that may be less now
    return {seed, &*saved};
}

void PlantSystem::AddLandData(const std::string& landID, const SeedItem& seed)
{
    // Keeps one entry for a plot, since GetLandData stops at the first it finds.
    RemoveLandData(landID);
    Saved().push_back({landID, seed.growDuration, seed.itemID});
}

void PlantSystem::RemoveLandData(const std::string& landID)
{
    std::erase_if(Saved(), [&](const LandSaveData& plant) { return plant.landID == landID; });
}

float PlantSystem::GetFertilizerValue(const BuildItem& item) const
{
    // Compares addresses, so it must be the very item object that the table points to.
    const auto found = std::ranges::find(fertilizer, &item, &FertilizerData::item);
    return found != fertilizer.end() ? found->fertilizerValue : 0;
}
