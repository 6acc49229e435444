#include "game/inventory/InventoryManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

namespace
{
class Errands : public PlayedGame
{
protected:
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
    static bool HasOnHer(const std::string& itemID)
    {
        const InventoryManager& inventory = *InventoryManager::Instance();
        return inventory.hand.HasItem(itemID) || inventory.globalBag.HasItem(itemID);
    }
};

TEST_F(Errands, AThingIsBroughtToSomebodyInAnotherPlaceAfterARestart)
{
    ComeTo("School");
    while (!HasOnHer("item-torch"))  // he has another errand, too
    {
        OfflineDataManager::Instance()->miniQuestList.clear();
        TalkTo("satpam", "2");
    }
    TalkTo("satpam");  // who says that it is too early
    StartAgain();
    ComeTo("Village");
    EXPECT_TRUE(HasOnHer("item-torch"));
    TalkTo("kiluc");
    EXPECT_FALSE(HasOnHer("item-torch"));

    ComeTo("School");
    const float money = OfflineDataManager::Instance()->money;
    TalkTo("satpam");
    EXPECT_EQ(OfflineDataManager::Instance()->money, money + 30);
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
    EXPECT_TRUE(HasOnHer("item-battery"));
    EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
}

TEST_F(Errands, WhoeverHasLostTheThingAsksForItAgain)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-torch", "satpam");
    InventoryManager::Instance()->DestroyItemTypeAll("item-torch");
    ComeTo("Village");
    const SceneObject& kiluc = *World::FindObject("kiluc");
    StandAt(kiluc.ToWorld({0, 0, 1.4f}), kiluc.ToWorld({0, 1, 0}));
    Play(0.3f);
    player.Press("E");
    Play(1);
    EXPECT_TRUE(player.Sees("You haven't got it with you. Ask for it again!"));
    EXPECT_FALSE(MiniQuestManager::Instance()->GetActiveMiniQuest("satpam").IsCompleted());

    ComeTo("School");
    TalkTo("satpam");
    EXPECT_TRUE(HasOnHer("item-torch"));
}

TEST_F(Errands, HerMetresCountWhereverSheWalks)
{
    ComeTo("School");
    MiniQuestManager::Instance()->AddMiniQuest("mini-world", "guru");
    OfflineDataManager::Instance()->miniQuestList.front().metres = 240;
    StandAt({0, 0, -18}, {0, 1, -8});
    player.Hold("W");
    Play(6);
    player.LetGo("W");
    const MiniQuestHolder quest = MiniQuestManager::Instance()->GetActiveMiniQuest("guru");
    EXPECT_NEAR(quest.saved->Progress.front(), 15, 3);
    EXPECT_TRUE(player.Sees("250 metres! Can you see Africa yet?"));
    ComeTo("Street");
    EXPECT_NEAR(quest.saved->Progress.front(), 15, 3);  // who is put somewhere has not walked there
}
}  // namespace
