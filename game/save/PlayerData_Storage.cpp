/*
 * Lists the members of the player's record and brings a record that was read back into limits the
 * game can work with. TakeOver calls KeepInRange on the freshly read record before it replaces the
 * current one. Values out of range are moved to the nearest limit instead of being refused, so one
 * bad number does not cost the player the rest; only the time of day wraps round.
 */
#include "game/save/PlayerData_Storage.h"

#include "engine/data/Describe.h"

#include <algorithm>
#include <cmath>

// TakeOver looks for some of these names in the stored text, so a member renamed here must be
// renamed there as well.
DESCRIBE(PlayerData_Storage)
{
    FIELDS(isGuestSignIn, name, money, moneyMp, mainQuestCompleted, questDataList, bgmVol, sfxVol, graphicQuality,
           textureQuality, antiAliasing, lighting, postProcess, shadow, viewDistance, renderscale, npcComplexity,
           resolution, fullScreen, camSensitivity, currTime, languageUsed, timeStamp, controlBtnSaveDataList,
           redeemedCodesList, randomizedRedeemCodesList, buyableUnlockedList, oneTimePopUpShown,
           uniqueQuestInteractableList, playerMarkerPos, playerQuestMarkerTargetID, playerMarkerSceneNameLocation,
           moneyTicket, dailyQuestTimestamp, activeDailyQuestIdx, dailyQuestProgress, isCurrDailyQuestClaimed,
           sideQuestCompleted, miniQuestCompleted, dailyQuestCompleted, achievementDataList, easterEggList, adCounter,
           adTimeStamp, adLevel, adProgress, unlockedMuseumRoomList, brellineTotalRating, paintableSurfaceDataList,
           handItemsList, globalBagItemsList, groundItemsList, questBagItemsList, chestDataList, maxBagSlot,
           standsDataList, teacherRespect, studentRespect, eventTimerList, trashRobotBatteryDur, trashRobotUpgraded,
           stockRobotBatteryDur, stockRobotUpgraded, foodVendorList, madingContentList, unlockedBrellineBaseList,
           equippedBrellineBase, isToyShopUnlocked, toyShopStandDataList, witchCurrRequestedIdx,
           witchCurrItemGivenAmount, petDataList, petDataHouseList, equippedPet, equippedPetHouse, landPlantList,
           cooldownsList, isTutorialFinished, miniQuestList);
}

static constexpr int MostSlots = 1000;
static constexpr int MostQuests = 1'000'000;     // so that they can still be counted
static constexpr float MostOfAnErrand = 10'000;  // that somebody can still do

static void KeepErrandInRange(MiniQuestSaveData& errand)
{
    // Progress may be 0, but a goal is at least 1: a stored goal of 0 becomes 1, and one of 25,000
    // becomes 10,000. Progress is not held against its goal here.
    for (float& amount : errand.Progress)
        amount = std::clamp(amount, 0.0f, MostOfAnErrand);
    for (float& amount : errand.MaxProgress)
        amount = std::clamp(amount, 1.0f, MostOfAnErrand);
    errand.metres = std::clamp(errand.metres, 0, static_cast<int>(MostOfAnErrand));
}

// The members that start at -1 for a new player, such as resolution and activeDailyQuestIdx, are
// left out, as a lower limit of 0 would change them.
void PlayerData_Storage::KeepInRange()
{
    // Only the lower end is limited: -5 becomes 0, while a large sum stays.
    for (float* currency : {&money, &moneyMp, &moneyTicket})
        *currency = std::max(*currency, 0.0f);
    bgmVol = std::clamp(bgmVol, 0.0f, 1.0f);
    sfxVol = std::clamp(sfxVol, 0.0f, 1.0f);
    // TakeOver picks the graphics preset by this value afterwards, so it has to be in range by
    // then.
    graphicQuality = std::clamp(graphicQuality, 0, 3);
    textureQuality = std::clamp(textureQuality, 0, 2);
    antiAliasing = std::clamp(antiAliasing, 0, 3);
    shadow = std::clamp(shadow, 0, 3);
    viewDistance = std::clamp(viewDistance, 0, 2);
    renderscale = std::clamp(renderscale, 0.5f, 1.0f);
    camSensitivity = std::clamp(camSensitivity, 0.05f, 1.0f);
    // Whole numbers used as switches: 7 becomes 1 and -3 becomes 0.
    for (int* isOn : {&lighting, &postProcess, &npcComplexity})
        *isOn = std::clamp(*isOn, 0, 1);
    for (int* count : {&mainQuestCompleted, &sideQuestCompleted, &miniQuestCompleted, &dailyQuestCompleted})
        *count = std::clamp(*count, 0, MostQuests);
    // Hours wrap at midnight: 26.5 becomes 2.5 and 24 becomes 0. A negative time starts at 0.
    currTime = currTime >= 0 ? std::fmod(currTime, 24.0f) : 0;
    adLevel = std::max(adLevel, 1);
    adProgress = std::max(adProgress, 0);
    for (int& progress : dailyQuestProgress)
        progress = std::max(progress, 0);
    brellineTotalRating = std::max(brellineTotalRating, 0.0f);
    for (StandSaveData& stand : standsDataList)
    {
        stand.stockAmount = std::max(stand.stockAmount, 0);
        stand.staffDur = std::max(stand.staffDur, 0.0f);
    }
    for (FoodVendorSaveData& vendor : foodVendorList)
        vendor.currMoney = std::max(vendor.currMoney, 0.0f);
    witchCurrItemGivenAmount = std::max(witchCurrItemGivenAmount, 0);
    for (MiniQuestSaveData& errand : miniQuestList)
        KeepErrandInRange(errand);
    // The lower limit is only 0 here; the loader of the InventoryManager raises it to at least 100
    // slots.
    maxBagSlot = std::clamp(maxBagSlot, 0, MostSlots);
}
