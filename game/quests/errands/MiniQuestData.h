#pragma once
#include "engine/data/CheckedName.h"
#include "game/quests/QuestNPC.h"
#include "game/ui/notify/PopupTextData.h"

#include <glm/vec2.hpp>

class BuildItem;

/// The id of an errand, which is the name of its file in data/errands/.
struct MiniQuestID : CheckedName
{
    using CheckedName::CheckedName;
};

void Describe(Description& description, MiniQuestID& id);

/// What goes through her head on the way.
struct NoteOnTheWay : PopupTextData
{
    int metres = 0;  // that she has come since she has the errand

    void Describe(Description& description);
};

/// Whom or what the map leads to.
struct ErrandPlace
{
    std::string targetID, sceneName;
};

/// An errand that can be done again and again. It is content, and never changes.
class BaseMiniQuestData : public Entity
{
public:
    void Describe(Description& description) override;

    virtual std::size_t CountGoals() const = 0;
    virtual std::vector<float> CreateProgress() const = 0;                 // how much each of them asks for
    virtual int FindGoal(Deed deed, const std::string& target) const = 0;  // for which that counts; -1: none
    virtual const TextID& GetGoalText(int /*goal*/) const { return QuestDescID; }
    virtual std::string GetGoalPicture(int /*goal*/) const { return ""; }
    virtual ErrandPlace GetPlace(int /*goal*/) const { return GetGiverPlace(); }  // where she can do it
    ErrandPlace GetGiverPlace() const;
    virtual bool IsPossible() const;  // all whom she needs for it have time

    std::string QuestID;
    TextID QuestTitleID = "-name", QuestDescID = "-desc";
    TextID QuestPopUpTextID = "-step";  // told with each step; "" = nothing is
    bool isOnlyLastStepTold = false;
    std::vector<NoteOnTheWay> NotesOnTheWay;

    // She gets it for the errand, and what she gets in exchange has to come back to the giver. Nobody leaves her
    // either.
    const BuildItem* itemToCarry = nullptr;
    const BuildItem* itemToBringBack = nullptr;
    std::vector<RewardData> Rewards;

    // Whoever gives it.
    SceneName sceneLocation;
    QuestMarkerTarget markableTargetIDEnum = {};
    QuestTimeOfDay availableTime = QuestTimeOfDay::AllTheTime;  // when they are there
    bool isGiverNeeded = false;                                 // they come along, and do not only wait for her
};

/// What a bounty counts, wherever the player does it.
struct EnemyBounty
{
    std::vector<Deed> deeds;           // any of these
    std::vector<DeedTarget> of;        // with any of these; none: whatever it is
    glm::vec2 RandBountyAmount{1, 2};  // how often: from the first to below the second
    std::string picture;

    // Where she best does it; without a scene the map leads to the giver.
    SceneName sceneLocation;
    QuestMarkerTarget markableTargetIDEnum = {};

    void Describe(Description& description);
};

class BountyMiniQuestData : public BaseMiniQuestData
{
public:
    void Describe(Description& description) override;
    std::size_t CountGoals() const override { return EnemyBounties.size(); }
    std::vector<float> CreateProgress() const override;
    int FindGoal(Deed deed, const std::string& target) const override;
    std::string GetGoalPicture(int goal) const override { return EnemyBounties[goal].picture; }
    ErrandPlace GetPlace(int goal) const override;
    bool IsPossible() const override;

private:
    std::vector<EnemyBounty> EnemyBounties;
};

/// Somebody or something to be found. In a scene it is an NPCDeliveryReceiver of that name.
struct SingleDeliveryData
{
    std::string receiver;
    TextID descStringID;

    // Where it is.
    SceneName sceneLocation;
    QuestMarkerTarget markableTargetIDEnum = {};

    void Describe(Description& description);
};

class DeliveryMiniQuestData : public BaseMiniQuestData
{
public:
    void Describe(Description& description) override;
    std::size_t CountGoals() const override { return DeliveryDatas.size(); }
    std::vector<float> CreateProgress() const override { return std::vector<float>(CountGoals(), 1); }
    int FindGoal(Deed deed, const std::string& target) const override;
    const TextID& GetGoalText(int goal) const override { return DeliveryDatas[goal].descStringID; }
    ErrandPlace GetPlace(int goal) const override;

private:
    std::vector<SingleDeliveryData> DeliveryDatas;
};
