/*
 * Lists for each kind of record the fields that go into the saved text and come back from it, its
 * id first. A new field has to be added here as well as to the struct, or it is not kept.
 */
#include "game/save/SavedRecords.h"

#include "engine/data/Describe.h"

DESCRIBE(Quest_Data) { FIELDS(questID, currProgress, isClaimed); }
DESCRIBE(MiniQuestSaveData) { FIELDS(QuestID, NPCID, Progress, MaxProgress, metres, answer); }
DESCRIBE(SaveAchievementData) { FIELDS(id, progress, claimed); }
DESCRIBE(StandSaveData) { FIELDS(standID, currTier, stockAmount, isStaffUnlocked, staffDur, currPrice); }
DESCRIBE(EventGroupTimerData) { FIELDS(eventGroupID, timer); }
DESCRIBE(FoodVendorSaveData) { FIELDS(vendorID, currMoney, isUnlocked); }
DESCRIBE(MadingContentSaveData) { FIELDS(id, isUnlocked, isUsed); }
DESCRIBE(ToyShopStandSaveData) { FIELDS(standID, currTier); }
DESCRIBE(PaintableSurfaceSaveData) { FIELDS(surfaceID, appliedPaintID); }
DESCRIBE(LandSaveData) { FIELDS(landID, currentDuration, seedID); }
DESCRIBE(CooldownSaveData) { FIELDS(cooldownID, timer); }
DESCRIBE(RandomizedRedeemCodeSaveData) { FIELDS(rewardID, randomizedRedeemCode); }
// A text without lastfeedTimeStamp leaves the default of year 1, which stands for a pet that was
// never fed.
DESCRIBE(PetSaveData) { FIELDS(petID, petCurrentPoint, petCurrentTier, owned, lastfeedTimeStamp); }
DESCRIBE(PetHouseSaveData) { FIELDS(petHouseID, owned); }
DESCRIBE(ControlButtonSaveData) { FIELDS(ControlID, AnchoredPos, LocalScale); }
