#pragma once
#include "engine/scene/Managers.h"
#include "game/core/EventTypes.h"
#include "game/quests/QuestID.h"
#include "game/save/SaveParts.h"

class Routine;

enum class FoodVendorId
{
    FoodVendor1,  // candy floss
    Piscok,
    Jasuke,
    Sate,
    Cendol,
    KacangRebus,
    Batagor,
    Martabak,
    NasiGoreng
};

struct FoodVendorData
{
    FoodVendorId id = {};
    bool isUnlocked = false;           // for a new player
    float currMoney = 0;               // that she finds in its money box
    float moneyIncreasePerSecond = 0;  // earned twice
    float maxMoney = 0;                // from then on it earns no more
    QuestID questIDToUnlock;

    void Describe(Description& description);
};

/// Vendors in town who work for the player: each of them earns until its money box is full, wherever she is. What it
/// has earned stands in her record only.
class FoodVendorManager : public SingletonSceneSpecific<FoodVendorManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    StringEvent OnVendorUnlocked;  // told the name of its id
    Event<> OnMoneyChanged;        // of some of them

    bool IsVendorUnlocked(FoodVendorId id) const;
    void UnlockFoodVendor(FoodVendorId id);                      // for data: in the middle of a talk
    float GetFilling(FoodVendorId id) const;                     // of its money box; 1 = it earns no more
    float ClaimFoodVendorMoney(FoodVendorId id, float minimum);  // -1 if there is less

    void ReadSave(OfflineDataManager& save) override;
    bool ReadsInEachScene() const override { return true; }  // she may leave before the last talk of a quest is over

protected:
    void OnSingletonReady() override;

private:
    const FoodVendorData* FindVendor(FoodVendorId id) const;
    void QuestOverListener(const std::string& questID);
    Routine AccrueVendorMoney();

    std::vector<FoodVendorData> foodVendorList;
};
