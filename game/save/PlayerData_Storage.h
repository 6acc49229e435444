/*
 * Holds one player's whole saved state as a plain value that can be copied, which is how the cloud
 * copy and the record on the device are compared and exchanged. A save fills parts of it from the
 * managers, while the graphics options and the redeem codes work on its members directly. Things
 * that come in numbers are lists of small records, found again by their string ids.
 */
#pragma once
#include "game/save/SavedItems.h"
#include "game/save/SavedRecords.h"

enum class Language
{
    English,
    Indonesia
};

/// Everything that the game remembers of a player, in the order of the saved text. Its own values
/// are those of members that a text lacks; a new player has others.
struct PlayerData_Storage
{
    // Stays with the device: the spelling list of the cloud copy gives it an empty name, as it
    // does npcComplexity and randomizedRedeemCodesList.
    bool isGuestSignIn = false;
    std::string name;
    float money = 0;    // Lp
    float moneyMp = 0;  // crystals
    int mainQuestCompleted = 0;
    std::vector<Quest_Data> questDataList;

    float bgmVol = 0;
    float sfxVol = 0;
    // Counts as GraphicQuality does: 0 high, 1 medium, 2 low, 3 custom.
    int graphicQuality = 0;
    int textureQuality = 0;
    // A place in the row 0, 2, 4, 8 of samples, so it must stay within 0 and 3.
    int antiAliasing = 0;
    int lighting = 0;
    int postProcess = 0;
    // 0 to 2 choose the preset whose shadows are used; anything above 2 means no shadows.
    int shadow = 0;
    int viewDistance = 0;
    float renderscale = 0;
    int npcComplexity = 0;
    int resolution = 0;
    bool fullScreen = false;
    float camSensitivity = 0;

    float currTime = 0;  // hours
    Language languageUsed = Language::English;
    // Empty means that nothing has been saved on this device, and then a cloud copy is taken
    // whatever its rating.
    std::string timeStamp;  // of the last save
    std::vector<ControlButtonSaveData> controlBtnSaveDataList;
    // Holds the reward ids of redeemed codes, not the text that was typed.
    std::vector<std::string> redeemedCodesList;
    std::vector<RandomizedRedeemCodeSaveData> randomizedRedeemCodesList;
    std::vector<std::string> buyableUnlockedList;
    std::vector<int> oneTimePopUpShown;
    std::vector<std::string> uniqueQuestInteractableList;

    glm::vec3 playerMarkerPos{0};
    std::string playerQuestMarkerTargetID;
    std::string playerMarkerSceneNameLocation;

    float moneyTicket = 0;
    std::string dailyQuestTimestamp;
    int activeDailyQuestIdx = 0;
    std::vector<int> dailyQuestProgress;
    bool isCurrDailyQuestClaimed = false;
    int sideQuestCompleted = 0;
    int miniQuestCompleted = 0;
    int dailyQuestCompleted = 0;
    std::vector<SaveAchievementData> achievementDataList;
    std::vector<std::string> easterEggList;

    int adCounter = 0;
    std::string adTimeStamp;
    int adLevel = 0;
    int adProgress = 0;

    std::vector<std::string> unlockedMuseumRoomList;
    // Decides which of two records has got further. A save takes the greater of this and the
    // manager's value, so collecting does not lower it.
    float brellineTotalRating = 0;
    std::vector<PaintableSurfaceSaveData> paintableSurfaceDataList;
    std::vector<ItemDataWithPropertiesSaveData> handItemsList;
    std::vector<ItemDataWithPropertiesSaveData> globalBagItemsList;
    std::vector<ItemGroundedWithSceneName> groundItemsList;
    std::vector<ItemDataWithPropertiesSaveData> questBagItemsList;
    std::vector<ChestSaveData> chestDataList;
    int maxBagSlot = 0;

    std::vector<StandSaveData> standsDataList;
    float teacherRespect = 0;
    float studentRespect = 0;
    std::vector<EventGroupTimerData> eventTimerList;
    float trashRobotBatteryDur = 0;
    bool trashRobotUpgraded = false;
    float stockRobotBatteryDur = 0;
    bool stockRobotUpgraded = false;
    std::vector<FoodVendorSaveData> foodVendorList;
    std::vector<MadingContentSaveData> madingContentList;
    std::vector<std::string> unlockedBrellineBaseList;
    std::string equippedBrellineBase;
    bool isToyShopUnlocked = false;
    std::vector<ToyShopStandSaveData> toyShopStandDataList;
    int witchCurrRequestedIdx = 0;
    int witchCurrItemGivenAmount = 0;
    std::vector<PetSaveData> petDataList;
    std::vector<PetHouseSaveData> petDataHouseList;
    std::string equippedPet;
    std::string equippedPetHouse;
    std::vector<LandSaveData> landPlantList;
    std::vector<CooldownSaveData> cooldownsList;
    bool isTutorialFinished = false;
    std::vector<MiniQuestSaveData> miniQuestList;

    /// Somebody may have changed the saved text: mends what would do harm later.
    void KeepInRange();

    void Describe(Description& description);
};
