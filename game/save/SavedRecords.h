#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

class Description;

// What a save keeps of many things, one record for each.

/// The record with that id. Null if there is none.
template <auto Id, class Record> const Record* FindSaved(const std::vector<Record>& records, const std::string& id)
{
    for (const Record& record : records)
        if (record.*Id == id)
            return &record;
    return nullptr;
}

/// The same, but it is there from now on.
template <auto Id, class Record> Record& FindOrAdd(std::vector<Record>& records, const std::string& id)
{
    for (Record& record : records)
        if (record.*Id == id)
            return record;
    records.emplace_back().*Id = id;
    return records.back();
}

struct Quest_Data
{
    std::string questID;
    int currProgress = 0;  // -1 while it has not begun
    bool isClaimed = false;

    void Describe(Description& description);
    bool operator==(const Quest_Data&) const = default;
};

/// An errand that goes on, and who has given it.
struct MiniQuestSaveData
{
    std::string QuestID, NPCID;
    std::vector<float> Progress, MaxProgress;  // of each of its goals
    int metres = 0;                            // that the player has come since she has it
    std::string answer;                        // what she has said, if something comes of it

    void Describe(Description& description);
};

struct SaveAchievementData
{
    std::string id;
    int progress = 0;
    bool claimed = false;

    void Describe(Description& description);
};

struct StandSaveData
{
    std::string standID;
    int currTier = 0;  // below 0 while it is locked
    int stockAmount = 0;
    bool isStaffUnlocked = false;
    float staffDur = 0;  // for how long they are paid
    float currPrice = 0;

    void Describe(Description& description);
};

struct EventGroupTimerData
{
    std::string eventGroupID;
    float timer = 0;

    void Describe(Description& description);
};

struct FoodVendorSaveData
{
    std::string vendorID;
    float currMoney = 0;
    bool isUnlocked = false;

    void Describe(Description& description);
};

/// A poster of the wall board.
struct MadingContentSaveData
{
    std::string id;
    bool isUnlocked = false;
    bool isUsed = false;

    void Describe(Description& description);
};

struct ToyShopStandSaveData
{
    std::string standID;
    int currTier = 0;

    void Describe(Description& description);
};

struct PaintableSurfaceSaveData
{
    std::string surfaceID;
    std::string appliedPaintID;

    void Describe(Description& description);
};

/// What grows on a plot of the garden.
struct LandSaveData
{
    std::string landID;
    float currentDuration = 0;  // seconds until it is ripe
    std::string seedID;

    void Describe(Description& description);
};

struct CooldownSaveData
{
    std::string cooldownID;
    float timer = 0;

    void Describe(Description& description);
};

/// A code that only this player can redeem.
struct RandomizedRedeemCodeSaveData
{
    std::string rewardID;
    std::string randomizedRedeemCode;

    void Describe(Description& description);
};

struct PetSaveData
{
    std::string petID;
    int petCurrentPoint = 0;
    int petCurrentTier = 0;
    bool owned = false;
    std::string lastfeedTimeStamp = "0001-01-01 00:00:00";  // never

    void Describe(Description& description);
};

struct PetHouseSaveData
{
    std::string petHouseID;
    bool owned = false;

    void Describe(Description& description);
};

/// Where the player has put one of the touch controls.
struct ControlButtonSaveData
{
    std::string ControlID;
    glm::vec2 AnchoredPos{0};
    float LocalScale = 0;

    void Describe(Description& description);
};
