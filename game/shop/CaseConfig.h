#pragma once
#include "engine/base/Entity.h"
#include "game/core/items/ItemPrice.h"
#include "game/core/items/RewardData.h"
#include "game/ui/localisation/TextID.h"

/// Prizes that are equally rare. Each of them comes as often as the others.
struct ProbabilityGroup
{
    ItemRarity rarity = ItemRarity::Common;
    int probability = 0;  // percent
    std::vector<RewardData> items;

    void Describe(Description& description);
};

/// A kind of surprise box, and what can be in it: data/boxes/home-1.json
class CaseConfig : public Entity
{
public:
    void Describe(Description& description) override;

    TextID caseNameID;
    std::string model;  // closed; that of the open one ends with "-open"
    ItemPrice price;
    float spinDur = 4;             // seconds that the reel runs
    bool isGetAchievement = true;  // whoever opens it is nearer to the achievements for that
    std::vector<ProbabilityGroup> probabilityGroups;

    std::vector<const RewardData*> GetItemList() const;  // everything that can be in it
    const RewardData& PickReward() const;
    int GetPlacesNeeded() const;  // in the player's bag, whatever is in it
};
