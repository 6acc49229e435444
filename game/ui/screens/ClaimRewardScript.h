#pragma once
#include "engine/base/Color.h"
#include "game/core/items/RewardData.h"
#include "game/ui/widgets/ComponentPool.h"

class AnimationOpenClose;
class Box;
class Image;
class Label;
class RunningRoutine;
class ScrollView;

/// The card of one prize.
class UIClaimRewardEntry : public Component
{
public:
    void Describe(Description& description) override;
    void Show(const RewardData& reward, const Color& color);

private:
    Ref<Box> backgroundImage;
    Ref<Image> itemImage;
    Ref<Label> valueText, amountText;
};

/// Shows the player what she has won, one prize after the other. She has it already, and reads of it again when she
/// takes it.
class ClaimRewardScript : public Component
{
public:
    void Describe(Description& description) override;

    void SetReward(const std::vector<RewardData>& rewards);       // more may come while she still looks
    void OfferRewardedAds(const std::vector<RewardData>& bonus);  // for a film
    void Ads();                                                   // which she wants to watch
    void Claim();

private:
    std::vector<RewardData> GetPrizesToShow() const;
    const Color& GetColor(const RewardData& prize) const;
    Routine ShowEntriesRoutine();
    void SetRewardedAds();

    Ref<ScrollView> rect;
    Ref<SceneObject> spawnList;
    const SceneObject* itemEntry = nullptr;
    std::vector<Color> colours, currencyColours;  // of the rarities, and of money
    Ref<AnimationOpenClose> buttonClaim, buttonAds;

    ComponentPool<UIClaimRewardEntry> entryPool;
    std::vector<RewardData> rewardsToNotify, rewardAdsData;
    Ref<RunningRoutine> revealing;
};
