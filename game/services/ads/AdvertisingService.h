#pragma once
#include "engine/base/Callback.h"

/// Whoever has commercials to show: a component on the VantrellAdsManager's object or below it.
/// Each commercial that is asked for covers the screen, and answers exactly once when it is over.
class AdvertisingService
{
public:
    virtual ~AdvertisingService() = default;

    virtual bool IsInterstitialReady() const = 0;
    virtual void ShowInterstitial(const Callback<>& onClosed) = 0;

    virtual bool IsRewardedReady() const = 0;
    virtual void ShowRewarded(const Callback<bool>& onClosed) = 0;  // true if the player has earned what it pays

    virtual bool IsAppOpenReady() const = 0;
    virtual void ShowAppOpen() = 0;
};
