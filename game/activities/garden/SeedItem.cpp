/*
 * Turns the seconds a plant still needs into a stage of growth, names the model for that stage,
 * and reports faults in those models when it is described.
 */
#include "game/activities/garden/SeedItem.h"

#include "engine/data/Describe.h"
#include "engine/models/ModelView.h"

DESCRIBE(SeedItem)
{
    BuildItem::Describe(description);
    FIELDS(growDuration, harvestItem, plant);
    for (const PlantState state : {PlantState::Seed, PlantState::Sprout, PlantState::Plant, PlantState::Ripe})
        if (const std::string fault = plant.empty() ? "" : Looks::Models().FindFault(GetModel(state), {});
            !fault.empty())
            description.ReportFault(fault);
}

PlantState SeedItem::GetState(float secondsLeft) const
{
    if (secondsLeft <= 0)
        return PlantState::Ripe;
    const float share = secondsLeft / growDuration;
    // The share is of the time left, so it falls. Of 600 seconds, more than 450 is Seed, more than
    // 300 is Sprout, and the rest is Plant.
    return share > 0.75f ? PlantState::Seed : share > 0.5f ? PlantState::Sprout : PlantState::Plant;
}

std::string SeedItem::GetModel(PlantState state) const { return plant + "-" + std::to_string(static_cast<int>(state)); }
