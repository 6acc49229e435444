#pragma once
#include "game/core/items/RewardData.h"
#include "game/interaction/GenericInteractEventScript.h"

/// A hidden find: whoever uses it gets its prizes, and it is gone for good.
class GenericInteractOnlyOneTimeScript : public GenericInteractEventScript
{
public:
    void Describe(Description& description) override;
    bool IsOffered() const override;
    void Execute() override;

    std::string easterEggID;  // that saves know
    std::vector<RewardData> rewardData;
    bool useRewardClaimScreen = false;  // they are shown together on it, not one by one
    Event<> onClaimed;                  // what is used may still be refused, if the bag is full

protected:
    void OnStarted() override;

private:
    void HideIfAlreadyClaimed();
};
