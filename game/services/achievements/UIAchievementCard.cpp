/*
 * Fills one card from a definition and the player's record, and pays out the rewards when she
 * claims them. SetUp must come first, since RefreshCard and Claim both read the definition that it
 * notes. A claim changes the record, draws the card again and hands the picture of the first
 * reward to the UIAchievementScript above it.
 */
#include "game/services/achievements/UIAchievementCard.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "engine/ui/pieces/Button.h"
#include "engine/ui/pieces/Image.h"
#include "game/save/SavedAsOne.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/services/achievements/UIAchievementScript.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"

#include <fmt/format.h>

DESCRIBE(UIAchievementCard)
{
    FIELDS(titleText, descText, progressText, rewardText, progressBar, rewardImage, claimBtn, blocker);
    OPERATION(Claim);
}

void UIAchievementCard::SetUp(const AchievementData& definition)
{
    // Only the address is kept, so the definition must stay in place as long as the card is in
    // use.
    achievementData = &definition;
    titleText->SetStringIDText(definition.achievementID);
    descText->SetStringIDText(definition.achievementDescriptionID,
                              {{"{val}", CurrencyFormat::FormatNumber(definition.achievementMax)}});
    rewardText->text = definition.rewards.front().GetNameFinal();
    rewardImage->picture = definition.rewards.front().GetSpriteImg();
    RefreshCard();
}

void UIAchievementCard::RefreshCard()
{
    const AchievementManager& achievements = *AchievementManager::Instance();
    const SaveAchievementData& record = *achievements.GetSaveData(achievementData->achievementID);
    const int whole = achievementData->achievementMax;
    const bool isFull = record.progress >= whole, canClaim = achievements.CanClaim(*achievementData);

    progressText->text = fmt::format("{} / {}", record.progress, whole);
    // Both are cast because whole numbers would divide to 0 until the end: 3 of 10 has to give
    // 0.3.
    progressBar->share = static_cast<float>(record.progress) / static_cast<float>(whole);
    progressBar->color = isFull ? ScreenColors::Green : ScreenColors::Mango;
    // The button stays visible after the claim, but then says so and no longer reacts.
    claimBtn->object->SetActive(isFull);
    claimBtn->text = record.claimed ? "<text=achievement_claimed>" : "<text=achievements-claim>";
    claimBtn->isInteractive = canClaim;
    blocker->SetActive(record.claimed);

    auto* const card = object->GetComponent<Button>();
    card->isFirstFocus = canClaim;
    card->hint = canClaim ? claimBtn->hint : "";
}

void UIAchievementCard::Claim()
{
    const AchievementManager& achievements = *AchievementManager::Instance();
    const std::vector<RewardData>& rewards = achievementData->rewards;
    // Room is asked for all the rewards before anything changes, so an achievement is not marked
    // as claimed while its rewards have no place.
    if (!achievements.CanClaim(*achievementData) || !RewardData::HaveRoom(rewards))
        return;
    {
        // The braces end this object before the card is refreshed; the mark and all the rewards
        // fall within its lifetime.
        const SavedAsOne claim({.toCloud = true});
        achievements.GetSaveData(achievementData->achievementID)->claimed = true;
        for (const RewardData& reward : rewards)
            reward.GrantReward(/*notify*/ false);
    }
    RefreshCard();
    object->GetComponentInParents<UIAchievementScript>()->ShowPrize(rewards.front().type, *rewardImage);
}
