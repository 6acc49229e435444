#pragma once
#include "game/interaction/TriggerEventBaseClass.h"

class LootboxStoreData;
enum class OneTimePopUpType;

/// Opens a store of surprise boxes. Whoever sees one for the first time can be told what it is.
class OnTriggerShopScript : public TriggerEventBaseClass
{
public:
    void Describe(Description& description) override;
    void Execute() override;

private:
    const LootboxStoreData* storeData = nullptr;
    bool showOneTimePopup = false;
    OneTimePopUpType oneTimePopupTypeEnum{};
};
