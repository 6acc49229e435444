#include "game/canteen/StandData.h"

#include "engine/data/Describe.h"
#include "game/core/items/BuildItem.h"

DESCRIBE(StandTier) { FIELDS(upgradePrice, maxStocks, interactDur, price, maxCustQueue); }
DESCRIBE(StandData)
{
    FIELDS(standID, stockType, isUnlimitedStock, stockItems, foodPicture, food, isInBowl, tiers, defaultTier,
           defaultStockAmountWhenUnlocked, minLevel, unlockQuest, staffQuest, isStaffUnlockedByDefault,
           staffDurWhenUnlocked, staffPayPrice);
}
