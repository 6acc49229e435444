/*
 * Checks a typed code against the coupons and grants the rewards of a match once. A coupon's code
 * is either its reward id or, if it has a template, a random one made for this player and kept in
 * the save. Submitting goes through refusals first: already redeemed, unknown, rewards that do not
 * fit. Only then are the id and the rewards put into the record, and saved together.
 */
#include "game/save/settings/RedeemCodeScript.h"

#include "engine/base/Chance.h"
#include "engine/scene/Describe.h"
#include "engine/ui/pieces/TextInput.h"
#include "game/core/audio/AudioManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/save/SavedAsOne.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "game/ui/screens/OpenClosePopUp.h"

#include <algorithm>

DESCRIBE(CouponCodeRewards)
{
    FIELDS(rewardId, randomRedeemCodeTemplate, randomCodeLength, randomIncludeUpperCase, randomIncludeLowerCase,
           randomIncludeNumber, rewards);
}
DESCRIBE(RedeemCodeScript)
{
    FIELDS(rewards, inputCode, redeemPopup, resultPanel, resultDesc);
    OPERATION(OpenMenu);
    OPERATION(OnClickSubmitCode);
}

void RedeemCodeScript::OpenMenu()
{
    inputCode->SetText("");
    redeemPopup->OpenMenu();
}

/// Letters that nobody mixes up with others, and that spell nothing rude.
static std::string MakeCode(const CouponCodeRewards& coupon)
{
    constexpr std::string_view upperCase = "DHJLMQRTVWXYZ", lowerCase = "dhjmqrtvwxyz", numbers = "0123456789";
    std::vector<std::string_view> kinds;
    if (coupon.randomIncludeLowerCase)
        kinds.push_back(lowerCase);
    if (coupon.randomIncludeNumber)
        kinds.push_back(numbers);
    // Upper case also steps in when no kind is chosen, as there must be something to draw from.
    if (coupon.randomIncludeUpperCase || kinds.empty())
        kinds.push_back(upperCase);

    std::string random, code = coupon.randomRedeemCodeTemplate;
    // A kind is drawn first and then one of its characters, so a kind does not come up more often
    // for being longer.
    for (int i = 0; i < coupon.randomCodeLength; ++i)
        random += Chance::OneOf(Chance::OneOf(kinds));
    constexpr std::string_view gap = "%random%";
    // Every gap gets the same characters: "A%random%B%random%" with "7d" becomes "A7dB7d". The
    // search ends because no kind contains a percent sign.
    for (std::size_t place = code.find(gap); place != code.npos; place = code.find(gap))
        code.replace(place, gap.size(), random);
    return code;
}

/// It is made when somebody first asks for it, and stays: she may write it down.
static std::string GetCode(const CouponCodeRewards& coupon)
{
    if (coupon.randomRedeemCodeTemplate.empty())
        return coupon.rewardId;
    OfflineDataManager& save = *OfflineDataManager::Instance();
    std::string& code =
        FindOrAdd<&RandomizedRedeemCodeSaveData::rewardID>(save.randomizedRedeemCodesList, coupon.rewardId)
            .randomizedRedeemCode;
    // Empty if FindOrAdd has just added the record. The new code is saved at once, so that it is
    // still the same after a restart.
    if (code.empty())
    {
        code = MakeCode(coupon);
        save.SaveAllData();
    }
    return code;
}

std::string RedeemCodeScript::GetRandomizedRedeemCode(const std::string& rewardId) const
{
    const auto coupon = std::ranges::find(rewards, rewardId, &CouponCodeRewards::rewardId);
    const bool isHers = coupon != rewards.end() && !coupon->randomRedeemCodeTemplate.empty();
    return isHers ? GetCode(*coupon) : "";
}

const CouponCodeRewards* RedeemCodeScript::FindCoupon(const std::string& code) const
{
    // GetCode runs for each coupon up to the match, so this also makes and saves codes that nobody
    // has asked for yet. The comparison is exact, upper and lower case included.
    const auto found = std::ranges::find(rewards, code, GetCode);
    return found != rewards.end() ? &*found : nullptr;
}

void RedeemCodeScript::OnClickSubmitCode()
{
    const std::string& typed = inputCode->GetText();
    if (typed.empty())
        return;
    OfflineDataManager& save = *OfflineDataManager::Instance();
    const CouponCodeRewards* const coupon = FindCoupon(typed);
    // A text without a coupon is looked up as it stands, so a redeemed reward id that is no longer
    // on offer still counts as used.
    if (save.IsRedeemCodeRewardIdExists(coupon ? coupon->rewardId : typed))
        return ShowRedeemResult("redeem_fail_reason_2");
    if (!coupon)
        return ShowRedeemResult("redeem_fail_reason_1");
    // Asked before anything is recorded, so a refused code can be tried again later.
    if (!RewardData::Fit(coupon->rewards))
        return ShowRedeemResult("redeem_fail_reason_3");

    {
        // Saves when this block ends, or later if another SavedAsOne still lives. The id and its
        // rewards thus reach the save together, and not one without the other.
        const SavedAsOne redeemed({.toCloud = true});
        save.redeemedCodesList.push_back(coupon->rewardId);
        for (const RewardData& reward : coupon->rewards)
            reward.GrantReward(/*notify*/ false);
    }
    inputCode->SetText("");
    GameUIScreensManager::Instance()->OpenRewardScreen(coupon->rewards);
}

void RedeemCodeScript::ShowRedeemResult(const std::string& reasonID)
{
    resultDesc->StringID = reasonID;
    resultPanel->OpenMenu();
    AudioManager::Instance()->PlaySFX("Fail");
}
