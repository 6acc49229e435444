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

/// Like cards, seen from the front.
Routine BannerLegendary::TurnOver()
{
    constexpr float halfTurn = 0.3f;
    const auto turn = [this](glm::vec3 scale, EaseType ease)
    {
        for (SceneObject* card : {image->object, textID->object})
            ScaleTo(card, scale, {.seconds = halfTurn, .ease = ease, .isRealTime = true});
    };
    turn(glm::vec3(1), EaseType::easeOutSine);  // it may have been left in the middle
    while (true)
    {
        co_await RealSeconds(timeDuration);
        turn({0, 1, 1}, EaseType::easeInSine);
        co_await RealSeconds(halfTurn);
        ShowNextReward();
        turn(glm::vec3(1), EaseType::easeOutSine);
    }
}

void BannerLegendary::ShowNextReward()
{
    const auto& groups = data->category.front().caseConfig.front()->probabilityGroups;
    const auto rare = std::ranges::find(groups, ItemRarity::Rare, &ProbabilityGroup::rarity);
    if (rare == groups.end())
        return;
    const RewardData& reward = rare->items[index++ % rare->items.size()];
    image->SetPicture(reward.GetSpriteImg());
    textID->SetText(reward.GetNameFinal());
}

void BannerLegendary::OpenLootboxScreen() { GameUIScreensManager::Instance()->OpenShopScreen(*data); }
