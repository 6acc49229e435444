#pragma once
#include <string>

class Description;

/// What a prize is. More kinds come with what they give.
enum class RewardType
{
    Lp,
    Crsytal,
    Item
};

/// A prize, wherever the player wins it.
struct RewardData
{
    RewardType type = {};
    float amount = 1;
    std::string id;  // of the item

    void Describe(Description& description);
    void GrantReward(bool notify) const;
    void NotifyRewardObtained() const;  // gives nothing
};
