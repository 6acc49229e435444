#include "game/inventory/InventoryManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

#include <cstdlib>

namespace
{
/// What people in the food street and in the city ask for.
class StreetErrands : public PlayedGame
{
protected:
    void ComeTo(const std::string& scene)
    {
        LoadScene(scene);
        Play(1);
    }
    void Listen()
    {
        for (int presses = 0; presses < 20; ++presses, Play(0.3f))
            player.Press("E");
    }
    static bool HasOnHer(const std::string& itemID)
    {
        const InventoryManager& inventory = *InventoryManager::Instance();
        return inventory.hand.HasItem(itemID) || inventory.globalBag.HasItem(itemID);
    }
    static bool IsDone() { return OfflineDataManager::Instance()->miniQuestList.at(0).Progress.at(0) == 1; }
    void ExpectThanks(const std::string& giver, float money)
    {
        const float before = OfflineDataManager::Instance()->money;
        TalkTo(giver);
        EXPECT_EQ(OfflineDataManager::Instance()->money, before + money);
        EXPECT_TRUE(OfflineDataManager::Instance()->miniQuestList.empty());
    }

    void Picture(const std::string& name)
    {
        if (const char* const folder = std::getenv("STORY_PICTURES"))
            SavePicture(std::string(folder) + "/errand-" + name + ".png");
    }
};

TEST_F(StreetErrands, AToothIsThrownOntoTheRoofAsOftenAsItTakes)
{
    ComeTo("Street");
    TalkTo("pencicip-sd", "2");
    StandAt({0.5f, 0, 8}, {-8, 1, 8});
    player.Press("G");  // far away from the bakery
    Play(2);
    EXPECT_FALSE(HasOnHer("item-tooth"));
    EXPECT_FALSE(IsDone());

    ComeTo("Street");
    TalkTo("pencicip-sd");
    EXPECT_TRUE(HasOnHer("item-tooth"));
    StandAt({0.5f, 0, 8}, {5, 5.5f, 8});
    player.Press("G");
    Play(3);
    Picture("tooth");
    Listen();
    EXPECT_TRUE(IsDone());
    ExpectThanks("pencicip-sd", 20);
    EXPECT_TRUE(HasOnHer("item-chocolate"));
}
}  // namespace
