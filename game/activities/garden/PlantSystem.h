#pragma once
#include "engine/scene/Managers.h"
#include "game/activities/garden/SeedItem.h"

struct LandSaveData;

/// What grows on a plot. Where nothing does it is false.
struct LandData
{
    const SeedItem* seedItem = nullptr;
    LandSaveData* saved = nullptr;  // in the player's record; the next plant can move it

    explicit operator bool() const { return seedItem; }
    PlantState GetState() const;
    void ReduceDuration(float seconds) const;
};

/// How much sooner a plant is ripe with it.
struct FertilizerData
{
    const BuildItem* item = nullptr;
    float fertilizerValue = 0;  // seconds

    void Describe(Description& description);
};

/// Lets everything grow that the player has planted, wherever she is in town. How far it is stands in her record.
class PlantSystem : public SceneInstance<PlantSystem>
{
public:
    void Describe(Description& description) override;

    LandData GetLandData(const std::string& landID) const;
    void AddLandData(const std::string& landID, const SeedItem& seed);  // in place of what grows there
    void RemoveLandData(const std::string& landID);
    float GetFertilizerValue(const BuildItem& item) const;  // 0 if it is none

protected:
    void OnFrame() override;

private:
    std::vector<FertilizerData> fertilizer;
    const SeedItem* seedItem = nullptr;  // grows where the save does not say what
};
