#include "game/core/GameInputManager.h"
#include "game/core/GameManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "tests/game/player/PhoneGame.h"

#include <algorithm>

namespace
{
/// All that a box can hold, to compare it later: money, things, pets and their houses.
std::vector<float> CountBelongings()
{
    const auto& record = *OfflineDataManager::Instance();
    const auto count = [](const auto& list, auto member)
    { return static_cast<float>(std::ranges::count(list, true, member)); };
    return {GameManager::Instance()->GetCurrency(CurrencyType::Lp),
            static_cast<float>(record.globalBagItemsList.size()), count(record.petDataList, &PetSaveData::owned),
            count(record.petDataHouseList, &PetHouseSaveData::owned)};
}

template <class Game> class SurpriseShop : public Game
{
protected:
    void ComeIn(float z)
    {
        this->LoadScene("Street");
        this->Play(0.5f);
        World::FindObject("People")->SetActive(false);
        this->StandAt({6.6f, 0.1f, z}, {8, 0.8f, z});
    }
};

using SurpriseBoxAtTheDesk = SurpriseShop<PlayedGame>;

TEST_F(SurpriseBoxAtTheDesk, IsBoughtWithTheKeyboardAndHersEvenIfTheGameIsKilled)
{
    ComeIn(4);
    ASSERT_TRUE(player.Sees("Look at the pet and home boxes"));
    for (const char* key : {"E", "Return", "Return"})  // the second and third for what she reads at her first visit
    {
        player.Press(key);
        Play(0.6f);
    }
    player.Press("Return");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
    EXPECT_TRUE(player.Sees("Lp 8.000 to go. Your canteen earns them, no hurry!"));
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-lootbox-1")->progress, 0);

    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 9000);
    for (const char* key : {"Return", "Return"})
    {
        player.Press(key);
        Play(0.5f);
    }
    EXPECT_FALSE(player.Sees("Open one"));
    player.Press("Escape");  // not now
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Box with Air Holes"));
    const std::vector<float> bought = CountBelongings();
    EXPECT_LT(bought.front(), 9000);

    StartAgain();
    ComeIn(4);
    EXPECT_EQ(CountBelongings(), bought);
    EXPECT_EQ(AchievementManager::Instance()->GetSaveData("achievement-lootbox-1")->progress, 1);
}

using SurpriseBoxInTheHand = SurpriseShop<PhoneGame>;

TEST_F(SurpriseBoxInTheHand, IsBoughtWithAFinger)
{
    OfflineDataManager::Instance()->SetLanguageUsed(Language::Indonesia);
    ComeIn(5);
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 800);
    const auto tap = [&](const char* piece)
    {
        player.TapOn(piece);
        Play(0.6f);
    };
    for (const char* piece : {"Lihat kotak poster", "Next", "OK", "Odds button", "Oke", "Open one", "Buka!"})
        tap(piece);
    Play(7);
    tap("Ambil");
    EXPECT_LT(CountBelongings().front(), 800);
    tap("Close");
    EXPECT_TRUE(GameInputManager::IsPlaying());
}
}  // namespace
