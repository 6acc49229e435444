/*
 * Opens and closes a panel of prize pictures. AnimOpen fills the pooled icons and rewinds the
 * carousel before the animation starts. The flag isUIShowed lets opening and closing only
 * alternate, so a repeated call does not restart an animation.
 */
#include "game/ui/widgets/UIMinigameRewardInfo.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Image.h"
#include "game/core/items/BuildItem.h"
#include "game/ui/tween/AnimationOpenClose.h"
#include "game/ui/widgets/UICarouselScroll.h"

DESCRIBE(RewardIconEntry) { FIELDS(itemIcon); }
DESCRIBE(UIMinigameRewardInfo) { FIELDS(carouselScroll, rewardIconTemplate); }

void RewardIconEntry::SetEntry(const std::string& sprite) { itemIcon->SetPicture(sprite); }

void UIMinigameRewardInfo::AnimOpen(const std::vector<const BuildItem*>& rewards)
{
    // With no rewards the flag stays false, so a later AnimClose does nothing either.
    if (isUIShowed || rewards.empty())
        return;
    isUIShowed = true;
    const auto show = [&](int index, RewardIconEntry& entry) { entry.SetEntry(rewards[index]->itemSprite); };
    iconPool.Prewarm(static_cast<int>(rewards.size()), *rewardIconTemplate, carouselScroll->object, show);
    carouselScroll->ResetCarousel();
    object->GetComponent<AnimationOpenClose>()->ButtonAnimationOpen();
}

void UIMinigameRewardInfo::AnimClose()
{
    if (!isUIShowed)
        return;
    isUIShowed = false;
    object->GetComponent<AnimationOpenClose>()->ButtonAnimationClose();
}
