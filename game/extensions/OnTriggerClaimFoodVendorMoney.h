#pragma once
#include "game/extensions/FoodVendorManager.h"
#include "game/interaction/TriggerEventBaseClass.h"

/// Gives the player what a vendor has earned for her.
class OnTriggerClaimFoodVendorMoney : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    FoodVendorId vendorID = {};
    float minMoneyToClaim = 1;
};
