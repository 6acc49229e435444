#pragma once
#include "engine/scene/Preparing.h"
#include "engine/scene/Scene.h"
#include "game/canteen/StandData.h"

class Animator;
class Bar;
class CustomerScript;
class OnTriggerGiveItem;
class StandLooks;
class StandStaffScript;
struct StandSaveData;

/// Sells one kind of food to those who queue there. The player serves them, or staff that she pays.
class StandScript : public Component, public Preparing
{
public:
    void Describe(Description& description) override;
    bool Prepare() override;

    const StandData* data = nullptr;
    int currTier = -1;  // of its data; below 0 it is locked
    int stockAmount = 0;

    void Init(const StandSaveData* saved);  // null: as a new player has it
    StandSaveData Save() const;

    bool IsUnlocked() const { return currTier >= 0; }
    const StandTier& GetTier() const { return data->tiers[currTier]; }  // of an unlocked one
    bool HasNextTier() const { return currTier + 1 < static_cast<int>(data->tiers.size()); }
    const StandTier& GetNextTier() const { return data->tiers[currTier + 1]; }  // of a locked one the first
    SceneObject* GetModel(int tier) const;
    glm::vec3 modelScaleOnBlueprint{1}, modelPositionOnBlueprint{0};  // on the plan
    void UnlockStand();
    void UpgradeStandTier();

    // Customers. Those who are on their way count as well.
    bool IsQueueFull() const;
    const SceneObject& GetLastQueuePos() const { return GetQueuePos(customerInQueue.size()); }
    void CustomerSpawned(CustomerScript& customer);
    void CustomerArrivedInQueue(CustomerScript& customer);
    void CustomerLeaveQueue(CustomerScript& customer);  // served or not
    void CustomerCutOff();                              // there is no way to the queue
    Ref<SceneObject> besideQueue;                       // where one reaches the food without being served

    // The player's hands.
    void InteractServeCustomer();
    void RestockStock(SceneObject* given);

    bool IsRestockable() const { return IsUnlocked() && !data->isUnlimitedStock; }
    bool IsStockMaxed() const { return stockAmount >= GetTier().maxStocks; }
    int GetMissingStock() const;  // none if it is locked or never runs out
    bool AddStock(int amount);    // below 0 it takes some away; a full or locked stand gets no more
    void TakeBack(int amount);    // what was stolen, also if the stand has been filled up meanwhile

    // Staff. While somebody is paid to serve, the player does not.
    static constexpr float STAFF_MAXIMUM_DURATION = 3600;
    Ref<StandStaffScript> staff;
    bool isStaffUnlocked = false;
    float staffRemainingDur = 0;  // seconds that they are paid for
    void UnlockStaff();
    void AddStaffDuration(float seconds);

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    void TakeOver(const StandSaveData& stand);
    void QuestClaimedListener(const std::string& questID);
    const SceneObject& GetQueuePos(std::size_t index) const;
    void RefreshQueue();

    void StartServe();
    void TellOfShortage();
    void GoOnServing();
    void FinishServe();
    void StopServe();

    bool IsStaffHired() const { return isStaffUnlocked && IsUnlocked(); }
    bool IsStaffOnDuty() const { return IsStaffHired() && staffRemainingDur > 0; }
    bool CanPlayerServe() const;
    void PlaceStaff();
    void DayStartsListener();
    void NightStartsListener();
    void UseUpStaffDuration();

    void Refresh();
    void RefreshStaff();

    Ref<StandLooks> looks;
    std::vector<Ref<SceneObject>> queuePos;  // the first is served
    Ref<SceneObject> serveInteraction;
    Ref<OnTriggerGiveItem> restockInteraction;
    Ref<SceneObject> serveEffect;  // all that is seen and heard of serving
    Ref<Animator> anim;            // of what moves then; many stands have none
    Ref<Bar> serveProgress;
    float serveInteractionSpamProtectionDelay = 0.5f;  // seconds; a double click serves one customer only

    std::vector<Ref<CustomerScript>> customerList;     // all who come to this stand
    std::vector<Ref<CustomerScript>> customerInQueue;  // those of them who have arrived
    bool isServing = false;
    bool isPuttingAway = false;  // for a moment after serving
    float serveTimer = 0;
    bool isShortageTold = false;  // since the stand was last filled
    bool isCutOffTold = false;    // since somebody last got here
};
