#pragma once
#include "engine/scene/Scene.h"

class Bar;
class Label;
class LanguageText;

/// What one film pays, which grows with the level of whoever watches.
struct FilmPay
{
    float baseMoneyReward = 0, moneyRewardPerLevel = 0;
    int maxAdLevel = 1, watchesPerLevel = 1;

    void Describe(Description& description);
    float GetAdMoneyReward(int adLevel) const;
    void AdvanceAdProgress(int& adLevel, int& adProgress) const;  // by one film
};

/// Pays the player for watching a commercial.
class AdsUIScript : public Component
{
public:
    void Describe(Description& description) override;
    void ShowRewardedMoney();

protected:
    void OnEnabled() override { RefreshAdRewardUI(); }
    void OnFrame() override;

private:
    void OnRewardedMoneyWatched();
    void RefreshAdRewardUI();

    FilmPay pay;
    bool skipWhenAdsOff = false;                    // pays without a film in a town that shows none unasked
    Ref<SceneObject> buttonMoneyReward, filmBreak;  // one of them is there
    Ref<Label> textMoneyRewardAds, textSlider;
    Ref<LanguageText> nextLevel;
    Ref<Bar> sliderAd;
};
