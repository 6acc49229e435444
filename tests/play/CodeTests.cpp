/*
 * Redeems gift codes through the game's own menus and checks the answer to each. The test puts
 * three rewards of its own into RedeemCodeScript, nearly fills the bag, and then types a table of
 * codes one after another. The cases share one save, so their order matters: a code counts as used
 * only after the line that redeems it.
 */
#include "engine/models/ModelView.h"
#include "engine/scene/Describe.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/DataManager.h"
#include "game/inventory/InventoryManager.h"
#include "game/save/settings/RedeemCodeScript.h"
#include "tests/PlayerHands.h"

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

    // Starts from the running game, where Escape opens the menu.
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

    /// All that stands on a thing, as it can be read there.
    static std::vector<std::string> Read(const std::string& thing)
    {
        std::vector<std::string> lines;
        for (const SignText& text : World::FindObject(thing)->GetComponentInChildren<ModelView>()->GetProp().texts)
            lines.push_back(text.words);
        return lines;
    }

    static float GetMoney(CurrencyType type) { return GameManager::Instance()->GetCurrency(type); }
};

TEST_F(GiftCodes, AreTakenLetterByLetterAndOnce)
{
    ComeTo("Canteen");
    // Taken before the rewards are replaced and redeemed afterwards, so her code has to stay the
    // same for this rewardId. Its 9 letters are the 5 of "SOTO-" and 4 random ones.
    const std::string hers = RedeemCodeScript::Instance()->GetRandomizedRedeemCode("code-lost");
    EXPECT_EQ(hers.size(), 9) << hers;
    FromJson(*RedeemCodeScript::Instance(), R"({"rewards": [
        {"rewardId": "code-lost", "randomRedeemCodeTemplate": "SOTO-%random%", "randomCodeLength": 4, "rewards": [{"type": "Lp", "amount": 500}]},
        {"rewardId": "CHAIRS", "rewards": [{"type": "Item", "id": "item-chair", "amount": 3}]},
        {"rewardId": "COINS", "rewards": [{"type": "Ticket", "amount": 10}]}]})");
    ItemSlots& bag = InventoryManager::Instance()->globalBag;
    // Leaves two places free, too few for the three chairs of CHAIRS. Tickets and Lp need no
    // place.
    bag.AddItem(*DataManager::GetBuildItemData("item-chair"), {.count = bag.GetAmount() - 2});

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
        // Gets out of all the screens, since OpenCodes needs the game itself for its first Escape.
        for (int closed = 0; closed < 4; ++closed)
        {
            player.Press("Escape");
            Play(0.5f);
        }
    }
}
}  // namespace
