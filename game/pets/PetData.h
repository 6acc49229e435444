#pragma once
#include "game/events/obstacles/ObstacleEvent.h"
#include "game/pets/PetItemData.h"

#include <vector>

struct PetSaveData;

/// One stage of a pet's life.
struct PetTier
{
    int evolvePoint = 0;  // what it must be fed to reach the next one

    void Describe(Description& description);
};

/// Whom a pet puts to flight, from one tier on.
struct PetObstacleDetection
{
    int tier = 1;
    PetObstacleType type = PetObstacleType::PencuriObstacle;

    void Describe(Description& description);
};

/// A pet that there is, and what has become of it with this player.
class PetData : public PetItemData
{
public:
    void Describe(Description& description) override;

    std::vector<PetTier> TierData;  // tier 1 first
    int GetMaxTier() const { return static_cast<int>(TierData.size()); }
    std::vector<PetObstacleDetection> allowedObstacle;

    /// In her record, to be changed in place. A new one there can move it.
    PetSaveData& GetSaveData() const;
    bool IsOwned() const override;
    const PetTier& GetCurrTier() const;
    bool IsFullyGrown() const;
    bool CanHandle(PetObstacleType type) const;
    void AddPetPoints(int amount) const;  // what is too much for one tier counts for the next
};
