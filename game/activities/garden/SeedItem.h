#pragma once
#include "game/core/items/BuildItem.h"
#include "game/core/items/ItemDropChances.h"

enum class PlantState
{
    Unplanted,
    Seed,
    Sprout,
    Plant,
    Ripe
};

/// Seeds that the player can plant in her garden, and what comes of them.
class SeedItem : public BuildItem
{
public:
    void Describe(Description& description) override;

    PlantState GetState(float secondsLeft) const;
    std::string GetModel(PlantState state) const;  // "chilli-4" for a ripe one

    float growDuration = 600;     // seconds
    ItemDropChances harvestItem;  // of which she gets one

private:
    std::string plant;  // as its models are called
};
