#pragma once
#include "game/ui/widgets/ComponentPool.h"

class BuildItem;
class Image;
class UICarouselScroll;

/// The picture of a prize.
class RewardIconEntry : public Component
{
public:
    void Describe(Description& description) override;

    void SetEntry(const std::string& sprite);

private:
    Ref<Image> itemIcon;
};

/// Shows what can be won in the game that the player stands at.
class UIMinigameRewardInfo : public Component
{
public:
    void Describe(Description& description) override;

    void AnimOpen(const std::vector<const BuildItem*>& rewards);  // unless it is open, or there is nothing to win
    void AnimClose();

private:
    Ref<UICarouselScroll> carouselScroll;
    const SceneObject* rewardIconTemplate = nullptr;

    ComponentPool<RewardIconEntry> iconPool;
    bool isUIShowed = false;
};
