#pragma once
#include "engine/scene/Scene.h"
#include "game/canteen/StandData.h"

class Bar;
class CustomerScript;
class Label;
struct StandSaveData;

/// Sells one kind of food to those who queue there.
class StandScript : public Component
{
public:
    void Describe(Description& description) override;

    const StandData* data = nullptr;
    int currTier = -1;  // of its data; below 0 it is locked
    int stockAmount = 0;

    void Init(const StandSaveData* saved);  // null: as a new player has it
    StandSaveData Save() const;

    bool IsUnlocked() const { return currTier >= 0; }
    const StandTier& GetTier() const { return data->tiers[currTier]; }  // of an unlocked one
    bool HasNextTier() const { return currTier + 1 < static_cast<int>(data->tiers.size()); }
    const StandTier& GetNextTier() const { return data->tiers[currTier + 1]; }  // of a locked one the first
    SceneObject* GetModel(int tier) const { return tierModels[tier].Get(); }
    void UnlockStand();
    void UpgradeStandTier();

    bool IsQueueFull() const;
    glm::vec3 GetQueuePos(int index) const;
    glm::vec3 GetLastQueuePos() const { return GetQueuePos(static_cast<int>(customerInQueue.size())); }

    void CustomerSpawned(CustomerScript& customer);
    void CustomerArrivedInQueue(CustomerScript& customer);
    void CustomerLeaveQueue(CustomerScript& customer);

    void InteractServeCustomer();
    void RestockStock();

    // Staff.
    static constexpr float STAFF_MAXIMUM_DURATION = 3600;
    bool isStaffUnlocked = false;
    float staffRemainingDur = 0;  // seconds that they are paid for
    void AddStaffDuration(float seconds);

protected:
    void OnFrame() override;

private:
    void FinishServe();
    void RefreshServeInteraction();
    void RefreshTargets();

    void RefreshTierObjects();
    void RefreshStockVisuals();

    std::vector<Ref<SceneObject>> tierModels;  // one for each tier
    Ref<SceneObject> lockedModel;
    Ref<SceneObject> stockVisual30, stockVisual60, stockVisual100;  // up to so many hundredths of what it can hold
    std::vector<Ref<SceneObject>> queuePos;                         // the first is served
    Ref<SceneObject> serveInteraction;
    Ref<Label> stockText;
    Ref<Bar> serveProgress;

    std::vector<Ref<CustomerScript>> customerList, customerInQueue;
    bool isServing = false;
    float serveTimer = 0;
};
