/*
 * Pays money for watched films and shows how the pay will grow. Level and progress live in the
 * save data and not here, so the texts and the bar are written anew when the panel appears and
 * after each paid film. The arithmetic is left to FilmPay, which changes the two numbers it is
 * handed.
 */
#include "game/shop/store/AdsUIScript.h"

#include "engine/scene/Describe.h"
#include "engine/ui/pieces/Bar.h"
#include "game/core/items/RewardData.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "game/ui/localisation/CurrencyFormat.h"
#include "game/ui/localisation/LanguageText.h"
#include "game/ui/screens/GameUIScreensManager.h"

#include <algorithm>

DESCRIBE(FilmPay) { FIELDS(baseMoneyReward, moneyRewardPerLevel, maxAdLevel, watchesPerLevel); }
DESCRIBE(AdsUIScript)
{
    FIELDS(pay, skipWhenAdsOff, buttonMoneyReward, filmBreak, textMoneyRewardAds, textSlider, nextLevel, sliderAd);
    OPERATION(ShowRewardedMoney);
}

// Level 1 pays the base alone. With a base of 100, 20 per level and a top level of 5, level 3 pays
// 100 + 2 * 20 = 140, and level 8 pays 180, like level 5.
float FilmPay::GetAdMoneyReward(int adLevel) const
{
    return baseMoneyReward + moneyRewardPerLevel * static_cast<float>(std::min(adLevel, maxAdLevel) - 1);
}

void FilmPay::AdvanceAdProgress(int& adLevel, int& adProgress) const
{
    // At the top level the film is not even counted. Below it, with 3 films per level, a progress
    // of 2 becomes 3 and the level rises.
    if (adLevel >= maxAdLevel || ++adProgress < watchesPerLevel)
        return;
    ++adLevel;
    adProgress = 0;
}

void AdsUIScript::OnFrame()
{
    const bool isFilmReady = VantrellAdsManager::Instance()->IsRewardedAdvertisementReady();
    buttonMoneyReward->SetActive(isFilmReady);
    filmBreak->SetActive(!isFilmReady);
}

void AdsUIScript::ShowRewardedMoney()
{
    VantrellAdsManager::Instance()->ShowRewarded({this, &AdsUIScript::OnRewardedMoneyWatched}, {}, skipWhenAdsOff);
}

void AdsUIScript::OnRewardedMoneyWatched()
{
    OfflineDataManager& save = *OfflineDataManager::Instance();
    // The amount is fixed before the level can rise, so the film that completes a level still pays
    // the old rate.
    const RewardData money{.type = RewardType::Lp, .amount = pay.GetAdMoneyReward(save.adLevel)};
    pay.AdvanceAdProgress(save.adLevel, save.adProgress);
    money.GrantReward(/*notify*/ false);  // which saves both
    GameUIScreensManager::Instance()->OpenRewardScreen({money});
    RefreshAdRewardUI();
}

void AdsUIScript::RefreshAdRewardUI()
{
    const auto write = [this](int level)
    { return CurrencyFormat::FormatCurrency(pay.GetAdMoneyReward(level), CurrencyType::Lp, /*abbreviate*/ false); };
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    // With 3 films per level and a progress of 1, 2 are left and the bar is a third full.
    const int left = pay.watchesPerLevel - save.adProgress;
    const bool isTop = save.adLevel >= pay.maxAdLevel;
    textMoneyRewardAds->SetText(write(save.adLevel));
    textSlider->SetText(isTop ? "MAX" : std::to_string(save.adLevel));
    sliderAd->share = isTop ? 1 : static_cast<float>(save.adProgress) / static_cast<float>(pay.watchesPerLevel);
    if (isTop)
        nextLevel->SetStringIDText("films-top");
    else
        nextLevel->SetStringIDText("films-next",
                                   {{"{count}", std::to_string(left)}, {"{val}", write(save.adLevel + 1)}});
}
