/*
 * Types gift codes into the settings screen and checks the answers, the money and that a code
 * works only once. Some codes are the same for everybody, while others are made from a template
 * with random signs and then belong to one save. Two tests put their own list of rewards in place
 * of the game's after the scene has loaded, so they know the exact amounts. The last one keeps the
 * game's list and finds its codes in the world, on signs and in a talk.
 */
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/settings/RedeemCodeScript.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

#include <regex>

using glm::vec3;

namespace
{
class GiftCodes : public PlayedGame
{
protected:
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(0.5f);
    }

    // No other screen may be open, because Escape would then close that one and not bring up the
    // menu. Close sees to this between two codes.
    void OpenCodes()
    {
        player.Press("Escape");
        Play(0.3f);
        player.ClickOn("Settings");
        Play(0.3f);
        player.ClickOn("Enter a code");
        Play(0.3f);
    }

    void Enter(const std::string& code)
    {
        player.Type(code);
        player.Press("Return");
        Play(0.5f);
    }

    void Close()
    {
        // The page with a prize is left through its button first. Escape is then pressed as often
        // as there are screens, so the next OpenCodes starts from the game itself.
        if (player.Sees("Take it"))
            player.ClickOn("Take it");
        while (GameUIScreensManager::HasOpenScreen())
        {
            player.Press("Escape");
            Play(0.5f);
        }
    }

    /// All that stands on a thing, as it can be read there.
    static std::vector<std::string> Read(const SceneObject& thing)
    {
        // The lines keep the order in which the model has them, and the tests below pick theirs by
        // number. The thing needs a child called Model with a ModelView.
        std::vector<std::string> lines;
        for (const SignText& text : thing.FindChild("Model")->GetComponent<ModelView>()->GetProp().texts)
            lines.push_back(text.words);
        return lines;
    }

    static float GetMoney(CurrencyType type) { return GameManager::Instance()->GetCurrency(type); }
};

TEST_F(GiftCodes, AreTakenLetterByLetterAndOnce)
{
    ComeTo("Canteen");
    // Her code is made while the game's own rewards are still in place. It must still be accepted
    // after the list is replaced, so it has to be remembered and not made anew. Its 9 signs are
    // the 5 of SOTO- and 4 random ones.
    const std::string hers = RedeemCodeScript::Instance()->GetRandomizedRedeemCode("code-lost");
    EXPECT_EQ(hers.size(), 9) << hers;
    FromJson(*RedeemCodeScript::Instance(), R"({"rewards": [
        {"rewardId": "code-lost", "randomRedeemCodeTemplate": "SOTO-%random%", "randomCodeLength": 4, "rewards": [{"type": "Lp", "amount": 500}]},
        {"rewardId": "CHAIRS", "rewards": [{"type": "Item", "id": "item-chair", "amount": 3}]},
        {"rewardId": "COINS", "rewards": [{"type": "Ticket", "amount": 10}]}]})");
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // Two places stay free, one too few for the three chairs. The code must then be refused with a
    // request for room.
    bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount() - 2});

    // The rows share one save, so their order matters. COINS works once and is used up afterwards.
    // The name code-lost is unknown at first, but counts as used as soon as her own code has been
    // taken. Small letters, a space at the end or the bare beginning of a code are not enough.
    const struct
    {
        std::string typed, answer;
    } cases[] = {
        {"coins", "Unknown code"},
        {"COINS ", "Unknown code"},
        {"code-lost", "Unknown code"},
        {"SOTO-", "Unknown code"},
        {"COINS", "10 Tickets"},
        {"COINS", "Code already used"},
        {hers, "Lp 500"},
        {hers, "Code already used"},
        {"code-lost", "Code already used"},
        {"CHAIRS", "Make room in your bag first"},
    };
    for (const auto& [typed, answer] : cases)
    {
        SCOPED_TRACE(typed);
        OpenCodes();
        Enter(typed);
        Play(3);
        EXPECT_TRUE(player.Sees(answer)) << answer;
        Close();
    }
}

TEST_F(GiftCodes, OfOnesOwnHaveTheSignsThatTheirCouponAllows)
{
    ComeTo("Canteen");
    // The coupon called letters sets no switches, so it shows what holds without them: capitals
    // yes, small letters and numbers no. The other two change one or both of these.
    FromJson(*RedeemCodeScript::Instance(), R"({"rewards": [
        {"rewardId": "letters", "randomRedeemCodeTemplate": "%random%", "randomCodeLength": 40},
        {"rewardId": "numbers", "randomRedeemCodeTemplate": "%random%.%random%", "randomCodeLength": 20,
            "randomIncludeUpperCase": false, "randomIncludeNumber": true},
        {"rewardId": "all", "randomRedeemCodeTemplate": "%random%", "randomCodeLength": 200,
            "randomIncludeLowerCase": true, "randomIncludeNumber": true}]})");
    const auto matches = [](const std::string& id, const std::string& signs)
    { return std::regex_match(RedeemCodeScript::Instance()->GetRandomizedRedeemCode(id), std::regex(signs)); };
    EXPECT_TRUE(matches("letters", "[A-Z]{40}"));
    // The \1 asks for the same 20 digits again after the dot: both places in the template get one
    // and the same random text.
    EXPECT_TRUE(matches("numbers", "([0-9]{20})[.]\\1"));
    // Each group in front demands at least one sign of its kind. With 200 signs it is practically
    // impossible that chance leaves a kind out.
    EXPECT_TRUE(matches("all", "(?=.*[A-Z])(?=.*[a-z])(?=.*[0-9]).{200}"));
}

TEST_F(GiftCodes, OfOnesOwnAreTheSameAfterAPowerCut)
{
    ComeTo("Street");
    const std::string hers = RedeemCodeScript::Instance()->GetRandomizedRedeemCode("code-lost");
    StartAgain();
    ComeTo("Street");
    // A code drawn afresh would almost surely differ, so the same code means that it was saved.
    EXPECT_EQ(RedeemCodeScript::Instance()->GetRandomizedRedeemCode("code-lost"), hers);
}

TEST_F(GiftCodes, AreFoundByWhoeverLooksAndListens)
{
    ComeTo("Street");
    const SceneObject& notice = *World::FindObject("Lost code");
    StandAt(notice.ToWorld({0, 0, 1.4f}), notice.ToWorld({0, 0.3f, 0}));
    Use(notice.ToWorld({0, 0.3f, 0}), "Read the notice");
    const float before = GetMoney(CurrencyType::Lp);
    OpenCodes();
    // The code is the fourth line on the notice. With fewer lines, at() throws and the test fails
    // here.
    Enter(Read(notice).at(3));
    EXPECT_EQ(GetMoney(CurrencyType::Lp), before + 500);

    ComeTo("City");
    const SceneObject& barber = *World::FindObject("tukang-cukur");
    StandAt(barber.ToWorld({0, 0, 1.6f}), barber.ToWorld({0, 1, 0}));
    // The barber says different things, and only one of them holds the code. E begins a talk when
    // the prompt is there, Return turns the page otherwise, and after 20 tries the loop gives up
    // so that the test can't hang.
    for (int talks = 0; talks < 20 && !player.Sees("Don't look at me! Ask the scissors. Kres, kres, kres!"); ++talks)
    {
        player.Press(player.Sees("Talk") ? "E" : "Return");
        Play(2);
    }
    // Ends the talk, as Escape has to open the menu next.
    player.Press("Return");
    Play(2);
    OpenCodes();
    Enter("KRES-KRES-KRES");
    EXPECT_EQ(GetMoney(CurrencyType::Crystal), 3);

    ComeTo("Canteen");
    const SceneObject& founder = *World::FindObject("Founder");
    const SceneObject &byDay = *founder.FindChild("By day"), &byNight = *founder.FindChild("By night");
    // Only one of the two may be seen at a time, so both are checked before and after the change
    // to evening.
    EXPECT_TRUE(byDay.IsActive() && !byNight.IsActive());
    DayNightManager::Instance()->timeOfDay = 20;
    Play(3);
    player.Press("Escape");  // the first evening explains itself
    Play(0.5f);
    EXPECT_TRUE(!byDay.IsActive() && byNight.IsActive());
    // The sign has a picture before the code, which is not part of what she types.
    EXPECT_EQ(Read(byNight).at(0), "🎟️ KURSI-KOSONG");
    OpenCodes();
    Enter("KURSI-KOSONG");
    EXPECT_EQ(GetMoney(CurrencyType::Ticket), 1000);
}
}  // namespace
