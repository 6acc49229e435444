#pragma once
#include "engine/base/Color.h"
#include "game/core/items/ItemPrice.h"
#include "game/ui/localisation/TextID.h"

#include <vector>

/// The stands of the toy shop. Saves know them by these names.
enum class ToyStandId
{
    Beyblade,
    Tamiya,
    PistolMainan,
    Squishy,
    ArmyMen,
    Lego,
    BoardGame,
    TradingCard,
    Yoyo
};

/// One of the forms that a toy stand grows through.
struct ToyShopStandTier
{
    float ticketPerSecond = 0;
    ItemPrice unlockPrice;  // of coming from the tier before, or from being locked

    void Describe(Description& description);
};

/// What there is to know about one toy stand. How far it has grown is up to the player's record.
struct ToyShopStandData
{
    ToyStandId id;
    TextID nameStringID;
    std::string picture;
    Color color;                     // behind it
    int minLvlToUnlock = 0;          // which the canteen must have reached, also to make it better
    bool hideInBlueprintUI = false;  // it has no card where toys are sold
    std::vector<ToyShopStandTier> tiers;

    void Describe(Description& description);

    int GetCurrTier() const;  // -1 while it is locked
    bool IsUnlocked() const { return GetCurrTier() >= 0; }
    const ToyShopStandTier* GetNextTier() const;  // null if it cannot get any better
    float GetTicketsPerSecond() const;
};
