/*
 * Shows the rare prizes of a store one after another, taken from the first case of its first
 * category. Enabling it shows a prize and starts an endless routine, which folds picture and name
 * away, exchanges them while they can't be seen, and unfolds them again. It runs in real time.
 */
#include "game/shop/store/BannerLegendary.h"

#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "game/shop/CaseConfig.h"
#include "game/shop/LootboxStoreData.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

DESCRIBE(BannerLegendary)
{
    FIELDS(data, image, textID, timeDuration);
    OPERATION(OpenLootboxScreen);
}

void BannerLegendary::OnEnabled()
{
    ShowNextReward();
    StartRoutine(TurnOver());
}

/// Like cards, seen from the front: the prize to the side, its name upwards.
Routine BannerLegendary::TurnOver()
{
    constexpr float halfTurn = 1;
    const auto turn = [this](float seen)
    {
        const TweenCourse course{.seconds = halfTurn, .ease = EaseType::easeInSine, .isRealTime = true};
        ScaleTo(image->object, {seen, 1, 1}, course);
        ScaleTo(textID->object, {1, seen, 1}, course);
    };
    turn(1);  // it may have been left in the middle
    co_await RealSeconds(timeDuration);
    while (true)
    {
        turn(0);
        co_await RealSeconds(halfTurn);
        ShowNextReward();
        turn(1);
        // Unfolding is part of this wait. With 6 seconds, 1 goes to folding and 5 to the rest, so
        // a new prize comes every 6 seconds.
        co_await RealSeconds(timeDuration - halfTurn);
    }
}

void BannerLegendary::ShowNextReward()
{
    const auto& groups = data->category.front().caseConfig.front()->probabilityGroups;
    const auto rare = std::ranges::find(groups, ItemRarity::Rare, &ProbabilityGroup::rarity);
    // Without a rare group the picture and the name stay as they are.
    if (rare == groups.end())
        return;
    // The index survives disabling, so the round goes on where it was. The group needs at least
    // one item for the remainder.
    const RewardData& reward = rare->items[index++ % rare->items.size()];
    image->SetPicture(reward.GetSpriteImg());
    textID->SetText(reward.GetNameFinal());
}

void BannerLegendary::OpenLootboxScreen() { GameUIScreensManager::Instance()->OpenShopScreen(*data); }
