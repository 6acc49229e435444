#include "game/inventory/InventoryManager.h"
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
}  // namespace
