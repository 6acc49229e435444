#pragma once
#include "engine/scene/Managers.h"
#include "game/extensions/toyshop/ToyShopStandData.h"
#include "game/quests/QuestID.h"
#include "game/save/SaveParts.h"

class Routine;

/// Runs the toy shop of the player, wherever she is: its stands earn tickets, which wait in the till until she comes.
class ToyShopDataManager : public SingletonSceneSpecific<ToyShopDataManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;

    std::vector<ToyShopStandData> standDataList;  // as the shop shows them. The first one comes with the shop

    Event<> OnToyShopUnlocked;
    Event<ToyStandId, int> OnToyShopStandUpgraded;  // told its new tier; 0 = it has just been unlocked

    bool IsToyShopUnlocked() const;
    const ToyShopStandData& GetStand(ToyStandId id) const;
    void UpgradeStand(ToyStandId id);  // or unlock it, without paying; not beyond its last tier

    float GetMoney() const;  // the tickets that wait in the till
    bool HasMoneyToClaim() const { return GetMoney() >= minMoneyToClaim; }
    void ClaimMoney();
    Event<> OnMoneyChanged;

    void ReadSave(OfflineDataManager& save) override;
    bool ReadsInEachScene() const override { return true; }  // she may leave before the last talk of a quest is over

protected:
    void OnSingletonReady() override;

private:
    void UnlockToyShop();
    void SetMoney(float money);
    Routine TicketAccrualRoutine();

    QuestID questIDToUnlock;
    float maxMoney = 0;  // then the till is full
    float minMoneyToClaim = 1;
};
