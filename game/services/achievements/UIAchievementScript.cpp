/*
 * Lays out a card for each achievement that is not hidden, and flies the picture of a claimed
 * reward to its purse. The cards are set up on each enabling; a card calls ShowPrize after its
 * claim.
 */
#include "game/services/achievements/UIAchievementScript.h"

#include "engine/scene/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "game/core/audio/AudioManager.h"
#include "game/services/achievements/AchievementManager.h"

DESCRIBE(UIAchievementScript) { FIELDS(cardTemplate, spawnParent, flyingPrize, purses); }

void UIAchievementScript::OnEnabled()
{
    // Gathers the visible ones first, so that card numbers have no gaps: if the second of three is
    // hidden, card 1 shows the third.
    std::vector<const AchievementData*> shown;
    for (const AchievementData& achievement : AchievementManager::Instance()->listAchievementData)
        if (!achievement.isHidden)
            shown.push_back(&achievement);
    achievementCards.Prewarm(static_cast<int>(shown.size()), *cardTemplate, spawnParent.Get(),
                             [&](int index, UIAchievementCard& card) { card.SetUp(*shown[index]); });
    // A flight that was cut short may have left the picture visible.
    flyingPrize->object->SetActive(false);
}

void UIAchievementScript::ShowPrize(RewardType type, const Image& on)
{
    AudioManager::Instance()->PlaySFX("Claim Reward");
    // The number of the type is the index of its purse, so purses must follow the order of
    // RewardType. With two purses, types from 2 on end after the sound.
    const auto purse = static_cast<std::size_t>(type);
    if (purse >= purses.size())
        return;  // it lies in her bag
    SceneObject& flying = *flyingPrize->object;
    Tweens::CancelAll(flying);  // an earlier one
    flyingPrize->picture = on.picture;
    flying.SetPosition(on.object->GetPosition());
    flying.SetActive(true);
    // Runs when the flight is over and ShowPrize has long returned, so the index is copied.
    const auto arrive = [this, purse]
    {
        flyingPrize->object->SetActive(false);
        AudioManager::Instance()->PlaySFX("ReceiveMoney");
        ScaleTo(purses[purse].Get(), glm::vec3(1.15f),
                {.seconds = 0.1f, .isRealTime = true, .times = 2, .isPingPong = true});
    };
    MoveTo(&flying, purses[purse]->GetPosition(),
           {.seconds = 0.5f, .ease = EaseType::easeInSine, .isRealTime = true, .onDone = arrive});
}
