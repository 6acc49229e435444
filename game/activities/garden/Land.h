#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Scene.h"
#include "game/activities/garden/SeedItem.h"

class Badge;
class ModelView;
struct LandData;

/// A plot of the player's garden. She plants what she holds there, makes it grow faster, and takes what has grown.
class Land : public Component
{
public:
    void Describe(Description& description) override;

    void PlantSeed(const BuildItem* item);
    void FertilizePlant(const BuildItem* item);
    void HarvestPlant();

    Event<> OnPlantChanged;  // while one could see it: it was planted, has grown or is gone

protected:
    void OnEnabled() override;
    void OnFrame() override;

private:
    LandData GetLandData() const;
    void UpdatePlantProgress(const LandData& plant);
    void UpdatePlantInfo(const LandData& plant);
    void SetActiveInteraction();

    std::string landID;  // that saves know
    Ref<ModelView> plantModel;
    Ref<SceneObject> PlantInfoUI;
    Ref<Badge> durationCounter;
    Ref<SceneObject> plantingInteraction, fertilizerInteraction, harvestInteraction;
    std::vector<TextID> achievements;  // to which each harvest counts

    PlantState currentState = PlantState::Unplanted;  // that is seen
};
