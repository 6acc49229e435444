#include "game/save/PlayerData_Storage.h"

#include "engine/data/Describe.h"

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
           cooldownsList, isTutorialFinished);
}
