/*
 * Shows one prize: Setup fills in all texts and pictures while the prize itself is still hidden,
 * then starts OpenBox, which swaps the closed model for the open one and reveals the prize. A
 * prize with a refund is a duplicate and is presented more plainly. Only the last prize of a
 * series gets the slow opening and the claim button; an earlier one is left for the caller to
 * close.
 */
#include "game/shop/ClaimPanel.h"

#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Routine.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pieces/Image.h"
#include "engine/ui/pieces/Label.h"
#include "game/core/GameManager.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/items/RewardData.h"
#include "game/shop/LootboxPrize.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/OpenClosePopUp.h"
#include "game/ui/tween/AnimationOpenClose.h"

DESCRIBE(ClaimPanel)
{
    FIELDS(stage, box, prizeAnime, iconImage, itemNameText, whereText, duplicateText, duplicateBadge, animationEffect,
           colors, sounds, claimButton);
}

// The stage is switched along with the panel, so the box is on show only while the panel is.
void ClaimPanel::OnEnabled() { stage->SetActive(true); }
void ClaimPanel::OnDisabled() { stage->SetActive(false); }

void ClaimPanel::OnFrame()
{
    constexpr float speed = 20;  // degrees a second
    animationEffect->SetAngles(animationEffect->GetAngles() + glm::vec3(0, 0, speed * Time::RealDelta()));
}

void ClaimPanel::Setup(const LootboxPrize& prize, const std::string& boxModel, bool isLast)
{
    const RewardData& reward = *prize.reward;
    const auto rarity = static_cast<std::size_t>(reward.itemRarity);
    const auto& refund = prize.refund;
    iconImage->SetPicture(reward.GetSpriteImg());
    itemNameText->text = (refund ? "<text=lootbox_reward_duplicate> <b>" : "<b>") + reward.GetNameFinal();
    // A duplicate takes the first colour, whatever its rarity.
    itemNameText->color = colors[refund ? 0 : rarity];
    // Money and refunds have no place where they could be found later, so the hint is hidden for
    // them.
    const bool isFoundLater = !refund && !reward.IsMoney();
    whereText->object->SetActive(isFoundLater);
    if (isFoundLater)
        whereText->SetStringIDText("boxes-where-" + NameOfValue(reward.type));
    animationEffect->SetActive(!refund && reward.itemRarity >= ItemRarity::Epic);
    // A refund of 0 still marks a duplicate, but there is no amount worth a badge.
    duplicateBadge->SetActive(refund && refund->amount > 0);
    if (refund)
        duplicateText->text = GameManager::Instance()->GetSpriteCurrency(refund->currency) + " +"
                              + GameManager::Instance()->GetFormattedCurrency(refund->currency, refund->amount,
                                                                              /*withUnit*/ false);
    // Both are hidden again because the panel is reused and may still show them from the prize
    // before. OpenBox brings them back.
    prizeAnime->object->SetActive(false);
    claimButton->object->SetActive(false);
    box->SetModel(boxModel);
    object->GetComponent<OpenClosePopUp>()->OpenMenu();
    StartRoutine(OpenBox(boxModel + "-open", sounds[rarity], isLast));
}

// openModel is taken by value because the routine outlives the temporary string that Setup passes.
Routine ClaimPanel::OpenBox(std::string openModel, AudioID sound, bool isLast)
{
    if (isLast)
    {
        // It can hardly wait.
        ScaleTo(box->object, {1.08f, 0.86f, 1.08f},
                {.seconds = 0.11f, .isRealTime = true, .times = 6, .isPingPong = true});
        co_await RealSeconds(0.7f);
    }
    box->SetModel(openModel);
    AudioManager::Instance()->PlaySFX("Poof");
    // For the last prize the button comes 0.7 + 0.45 + 0.7 = 1.85 seconds after the start. Earlier
    // ones skip these waits, as the next reel is soon due.
    co_await RealSeconds(isLast ? 0.45f : 0);
    prizeAnime->ButtonAnimationOpen();
    AudioManager::Instance()->PlaySFX(sound);
    if (!isLast)
        co_return;
    co_await RealSeconds(0.7f);
    claimButton->ButtonAnimationOpen();
}
