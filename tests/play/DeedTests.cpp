/*
 * Records what Deeds::done tells while the player is led through a short series of actions, then
 * compares the whole record in order. The fixture adds a listener that writes each deed as its
 * name, a space and its object, so a missing, extra or swapped entry fails the test as well.
 */
#include "engine/data/Describe.h"
#include "game/core/Deed.h"
#include "game/core/clock/OnTriggerInteractSleep.h"
#include "game/interaction/OnTriggerSellRecycleItem.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

namespace
{
/// Quests, and later errands and achievements, hear of everything that the player does.
class DeedsOfAPlayer : public PlayedGame
{
protected:
    DeedsOfAPlayer()
    {
        LoadScene("Canteen");
        // Added after LoadScene, yet "Visit Canteen" is expected first, so the visit has to be
        // told during the Play below.
        Deeds::done.Add(PlayerScript::Instance(), [this](Deed deed, const std::string& what)
                        { told.push_back(std::string(NameOfValue(deed)) + ' ' + what); });
        Play(0.5f);
    }

    std::vector<std::string> told;
};

TEST_F(DeedsOfAPlayer, AreTold)
{
    Hold("item-chair");
    PlayerScript::Instance()->TeleportPlayer({-0.5f, 0.8f, 0.9f}, {}, /*applyRotation*/ false, /*snapToGround*/ true);
    Play(0.3f);
    LookAt({-0.5f, 0, 2.6f});
    player.Press("Mouse/Right");
    Play(0.5f);
    Hold("item-table");
    World::FindAll<OnTriggerSellRecycleItem>().front()->Execute();
    LoadScene("Village");
    Play(0.5f);
    World::FindAll<OnTriggerInteractSleep>().front()->Execute();
    Play(3);
    // The sleep comes with an empty object, hence the space at its end.
    EXPECT_EQ(told, (std::vector<std::string>{"Visit Canteen", "Arrange item-chair", "Place item-chair",
                                              "Sell item-table", "Visit Village", "Sleep "}));
}
}  // namespace
