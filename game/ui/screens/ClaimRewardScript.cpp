/*
 * Reveals won prizes card by card, then offers to claim them or to watch an advertisement for a
 * bonus. SetReward gathers the rewards in rewardsToNotify, fills the pool with what
 * GetPrizesToShow makes of them and starts ShowEntriesRoutine, which opens the buttons at its end.
 * Ads leads to SetRewardedAds, which grants the bonus and goes through SetReward again, so the
 * earlier prizes are shown with it. Claim closes the screen and notifies of each reward gathered
 * until then.
 */
#include "game/ui/screens/ClaimRewardScript.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/pieces/Box.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/GameInputManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/SavedAsOne.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "game/ui/tween/AnimationOpenClose.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <utility>

DESCRIBE(UIClaimRewardEntry) { FIELDS(backgroundImage, itemImage, valueText, amountText); }
DESCRIBE(ClaimRewardScript)
{
    FIELDS(rect, spawnList, itemEntry, colours, currencyColours, buttonClaim, buttonAds);
    OPERATION(Ads);
    OPERATION(Claim);
}

void UIClaimRewardEntry::Show(const RewardData& reward, const Color& color)
{
    backgroundImage->color = color;
    itemImage->SetPicture(reward.GetSpriteImg());
    valueText->SetText(reward.GetNameFinal());
    // Money gets no count here, whatever its amount; other prizes get one from two on.
    const bool isCounted = !reward.IsMoney() && reward.amount > 1;
    amountText->SetText(isCounted ? fmt::format("×{}", reward.amount) : "");
}

void ClaimRewardScript::SetReward(const std::vector<RewardData>& rewards)
{
    GameInputManager::Instance()->IsInClaimRewardPanel = true;
    // Added to what is there already: rewards that come before Claim are revealed together with
    // the earlier ones, from the first card on.
    rewardsToNotify.insert(rewardsToNotify.end(), rewards.begin(), rewards.end());
    // Money goes to the front and the rest keeps its order. Claim notifies in this order too.
    std::ranges::stable_partition(rewardsToNotify, &RewardData::IsMoney);
    const std::vector<RewardData> prizes = GetPrizesToShow();
    const auto show = [&](int index, UIClaimRewardEntry& entry)
    {
        entry.Show(prizes[index], GetColor(prizes[index]));
        // Invisible at first; ShowEntriesRoutine lets it grow.
        entry.object->SetLocalScale(glm::vec3(0));
    };
    entryPool.Prewarm(static_cast<int>(prizes.size()), *itemEntry, spawnList.Get(), show);
    buttonClaim->object->SetActive(false);
    buttonAds->object->SetActive(false);
    // An earlier reveal that went on would open the buttons in the middle of the new one.
    if (revealing)
        revealing->Stop();
    revealing = StartRoutine(ShowEntriesRoutine());
}

/// Of money each kind in one sum.
std::vector<RewardData> ClaimRewardScript::GetPrizesToShow() const
{
    std::vector<RewardData> prizes;
    for (const RewardType currency : {RewardType::Ticket, RewardType::Crsytal, RewardType::Lp})
    {
        // Lp rewards of 50 and 30 become one card of 80. A kind without any gets no card. The
        // single rewards stay untouched in rewardsToNotify.
        RewardData sum{.type = currency, .amount = 0};
        for (const RewardData& reward : rewardsToNotify)
            sum.amount += reward.type == currency ? reward.amount : 0;
        if (sum.amount > 0)
            prizes.push_back(sum);
    }
    std::ranges::copy_if(rewardsToNotify, std::back_inserter(prizes), std::not_fn(&RewardData::IsMoney));
    return prizes;
}

const Color& ClaimRewardScript::GetColor(const RewardData& prize) const
{
    // currencyColours needs three entries in the order Lp, Crsytal, Ticket, and colours one for
    // each rarity a prize can have.
    switch (prize.type)
    {
    case RewardType::Lp: return currencyColours[0];
    case RewardType::Crsytal: return currencyColours[1];
    case RewardType::Ticket: return currencyColours[2];
    default: return colours[static_cast<int>(prize.itemRarity)];
    }
}

Routine ClaimRewardScript::ShowEntriesRoutine()
{
    constexpr float secondsEach = 0.3f;
    const int count = entryPool.ActiveCount();
    co_await RealSeconds(0.7f);
    AudioManager::Instance()->PlaySFX("Claim Reward");
    rect->SetPosition({0, 0});
    // Scrolls along with the cards: five of them take 5 × 0.3 = 1.5 seconds. It runs in real time,
    // as do the waits, because OpenRewardScreen pauses the game.
    TweenValue<float>(
        object, {.seconds = secondsEach * count, .delay = 0.6f, .isRealTime = true}, [] { return 0.0f; }, 1.0f,
        [this](float position) {
            rect->SetPosition({position, 0});
        });
    for (int index = 0; index < count; ++index)
    {
        ScaleTo(entryPool.GetActiveItem(index)->object, glm::vec3(1),
                {.seconds = 0.5f, .ease = EaseType::easeOutQuad, .isRealTime = true});
        AudioManager::Instance()->PlaySFX("Drama");
        co_await RealSeconds(secondsEach);
    }
    buttonClaim->ButtonAnimationOpen();
    // Read only after the waits, so OfferRewardedAds may be called just after SetReward.
    if (!rewardAdsData.empty() && VantrellAdsManager::Instance()->IsRewardedAdvertisementReady())
        buttonAds->ButtonAnimationOpen();
}

void ClaimRewardScript::OfferRewardedAds(const std::vector<RewardData>& bonus) { rewardAdsData = bonus; }

void ClaimRewardScript::Ads()
{
    VantrellAdsManager::Instance()->ShowRewarded({this, &ClaimRewardScript::SetRewardedAds});
}

void ClaimRewardScript::SetRewardedAds()
{
    // Takes the offer away, so that the reveal of the bonus does not open the advertisement button
    // again.
    const std::vector<RewardData> bonus = std::exchange(rewardAdsData, {});
    {
        const SavedAsOne changes;
        // Granted without a notice, because SetReward puts them on the list that Claim tells of.
        for (const RewardData& reward : bonus)
            reward.GrantReward(/*notify*/ false);
    }
    SetReward(bonus);
}

void ClaimRewardScript::Claim()
{
    GameInputManager::Instance()->IsInClaimRewardPanel = false;
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    rewardAdsData.clear();
    // The member is emptied before the first call, so a SetReward that comes out of one would
    // start a new list and leave the one walked here alone.
    for (const RewardData& reward : std::exchange(rewardsToNotify, {}))
        reward.NotifyRewardObtained();
}
