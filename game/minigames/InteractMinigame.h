#pragma once
#include "game/interaction/GenericInteractEventScript.h"

/// Who can say what there is to win.
class PrizeGiver
{
public:
    virtual ~PrizeGiver() = default;
    virtual std::vector<const BuildItem*> GetRewardList() const = 0;
};

/// Where a game begins: with its prompt the player sees what she could win.
class InteractMinigame : public GenericInteractEventScript
{
public:
    void Describe(Description& description) override;
    std::vector<const BuildItem*> GetRewardList() const override;

private:
    Ref<SceneObject> prizeGiver;
};
