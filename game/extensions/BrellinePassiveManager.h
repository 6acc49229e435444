#pragma once
#include "engine/scene/Managers.h"
#include "game/save/SaveParts.h"

#include <glm/vec2.hpp>

class StandData;

/// While the player is away, the stands of her open canteen go on selling by day, as long as they have food and staff
/// that is paid. The stands of that time are those of her record.
class BrellinePassiveManager : public SingletonSceneSpecific<BrellinePassiveManager>, public ReadsSave
{
public:
    void Describe(Description& description) override;
    void ReadSave(OfflineDataManager& save) override;

protected:
    void OnSingletonReady() override;
    void OnFrame() override;

private:
    void FollowQuests();
    void FollowLevel();
    void PayPassiveIncome();
    void TellPassiveIncome();

    std::vector<const StandData*> stands;          // all of them
    float passiveIncomeInterval = 20;              // seconds
    float passiveIncomeModifier = 1;               // the part of what customers would pay in the canteen
    glm::vec2 randomStockReductionPerStand{1, 2};  // how much each sells then; never the upper end
    float passivePopularityLevelModifier = 1;      // of what one customer brings
    float passiveIncomeTimer = 0;
    float untoldIncome = 0;  // while she had no time
};
