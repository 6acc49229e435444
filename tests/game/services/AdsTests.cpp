/*
 * Puts a fake service beside the ads manager on one object and checks when the manager asks it for
 * a commercial and whom it pays. The fake counts what it shows, and that count tells whether a
 * request brought anything. Interstitials close at once, but the callback of a rewarded one is
 * kept until the test says whether it was seen.
 */
#include "engine/data/Describe.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/services/ads/AdvertisingService.h"
#include "game/services/ads/VantrellAdsManager.h"
#include "tests/PlayerHands.h"

#include <utility>

namespace
{
/// Has commercials when it is told to, and ends them when it is told to.
class FakeService : public Component, public AdvertisingService
{
public:
    bool IsInterstitialReady() const override { return isReady; }
    void ShowInterstitial(const Callback<>& closed) override
    {
        ++shown;
        closed();
    }
    bool IsRewardedReady() const override { return isReady; }
    void ShowRewarded(const Callback<bool>& closed) override { onClosed = closed; }
    bool IsAppOpenReady() const override { return isReady; }
    void ShowAppOpen() override { ++shown; }

    bool isReady = true;
    int shown = 0;
    Callback<bool> onClosed;
};

class Ads : public PlayedGame
{
protected:
    Ads()
    {
        SceneObject* const object = World::AddObject("Ads");
        service = object->AddComponent<FakeService>();
        manager = object->AddComponent<VantrellAdsManager>();
    }

    /// Which of so many requests bring a commercial.
    std::vector<int> Ask(InterstitialKind placement, int times)
    {
        std::vector<int> shown;
        // The condition notes the count, makes the request and then compares, so a request is
        // listed only if the count went up during it.
        for (int request = 1; request <= times; ++request)
            if (const int before = service->shown; manager->ShowInterstitial(placement), service->shown > before)
                shown.push_back(request);
        return shown;
    }

    FakeService* service;
    VantrellAdsManager* manager;
};

using Requests = std::vector<int>;

TEST_F(Ads, ComeNowAndThenAndEachPlacementCountsForItself)
{
    EXPECT_EQ(Ask(InterstitialKind::InterstitialScene, 3), Requests());
    EXPECT_EQ(Ask(InterstitialKind::InterstitialMiniGame, 8), Requests({4, 8}));
    EXPECT_EQ(Ask(InterstitialKind::InterstitialClaimMoney, 10), Requests({5, 10}));
    EXPECT_EQ(Ask(InterstitialKind::Rewarded, 10), Requests());

    service->isReady = false;
    EXPECT_EQ(Ask(InterstitialKind::InterstitialScene, 5), Requests());  // which do not count
    service->isReady = true;
    // Three scene requests were counted before, and the five without a ready commercial were not.
    // The first one here is therefore the fourth and brings one, and the next comes four later, at
    // 5.
    EXPECT_EQ(Ask(InterstitialKind::InterstitialScene, 5), Requests({1, 5}));
}

TEST_F(Ads, ComeOnTheWayFromPlaceToPlaceButNotWhenSheBeginsToPlay)
{
    // Leaving the main menu does not count. The other four ways do, so the only commercial comes
    // on the last of them, from School to Canteen.
    const std::pair<const char*, const char*> ways[] = {{"MainMenu", "Canteen"},
                                                        {"Canteen", "School"},
                                                        {"School", "Street"},
                                                        {"Street", "School"},
                                                        {"School", "Canteen"}};
    for (const auto& [from, to] : ways)
    {
        EXPECT_EQ(service->shown, 0) << "before she leaves for " << to;
        LoadScene(from);
        SceneLoadManager::Instance()->LoadScene(to);
    }
    EXPECT_EQ(service->shown, 1);
}

TEST_F(Ads, PayOnlyThoseWhoHaveEarnedIt)
{
    struct Case
    {
        bool isReady, isSeen;
        int paid, failed;
    };
    constexpr Case cases[] = {{true, true, 1, 0}, {true, false, 0, 1}, {false, false, 0, 1}};
    for (const auto& [isReady, isSeen, mustPay, mustFail] : cases)
    {
        int paid = 0, failed = 0;
        service->isReady = isReady;
        manager->ShowRewarded({manager, [&] { ++paid; }}, {manager, [&] { ++failed; }});
        // The callback is emptied as it is called, so a case in which the service gets none cannot
        // settle the case before it once more.
        std::exchange(service->onClosed, {})(isSeen);
        EXPECT_EQ(paid, mustPay);
        EXPECT_EQ(failed, mustFail);
    }
}

TEST_F(Ads, AreLeftOutWhereThereAreNoneForThoseWhoCanDoWithout)
{
    FromJson(*manager, R"({"isAds": false})");
    for (const bool skips : {true, false})
    {
        int paid = 0;
        manager->ShowRewarded({manager, [&] { ++paid; }}, {}, skips);
        // The flag is compared as a number: one payment if the commercial may be skipped, none if
        // it may not.
        EXPECT_EQ(paid, skips);
    }
}
}  // namespace
