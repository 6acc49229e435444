#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

class LootboxStoreData;

/// Opens a store of surprise boxes. Whoever sees one for the first time reads what they are.
class OnTriggerShopScript : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    const LootboxStoreData* storeData = nullptr;
};
