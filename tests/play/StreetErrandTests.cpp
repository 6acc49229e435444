#include "game/core/clock/DayNightManager.h"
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

/// He follows her out of the shade.
TEST_F(StreetErrands, AShadowIsFoundInTheSun)
{
    ComeTo("Street");
    Play(6);
    Picture("shadow-hides");
    TalkTo("bocil");
    Play(3);
    Picture("shadow-searches");
    EXPECT_FALSE(IsDone());
    DayNightManager::Instance()->timeOfDay = 11;
    StandAt({-9, 0, 0.5f}, {-5, 1, 0.5f});
    Play(8);
    Picture("shadow-found");
    Listen();
    EXPECT_TRUE(IsDone());
    Picture("shadow-happy");
    ExpectThanks("bocil", 40);
    Play(6);
    Picture("shadow-gone-again");
}

/// He does not stop for a talk, nor for anything else.
TEST_F(StreetErrands, ASandalIsSwappedAndThenAManWalksStraightOn)
{
    ComeTo("City");
    Picture("sandals-round");
    TalkTo("bapak-muter");
    ComeTo("Warnet");
    StandAt({-1.2f, 0, -2.9f}, {-1.2f, 0, -4.3f});
    Picture("sandals-row");
    Use({-1.2f, 0, -4.3f}, "Swap");
    Listen();
    EXPECT_TRUE(IsDone());
    EXPECT_FALSE(HasOnHer("item-slipper"));
    Picture("sandals-swapped");

    ComeTo("City");
    ExpectThanks("bapak-muter", 70);
    const SceneObject& man = *World::FindObject("bapak-muter");
    const glm::vec3 before = man.GetPosition();
    StandAt(before + glm::vec3(-3, 0, -3), before);
    for (const char* moment : {"1", "2", "3", "4", "5", "6"})
    {
        Play(1.5f);
        LookAt(man.ToWorld({0, 1, 0}));
        Picture(std::string("sandals-straight-") + moment);
    }
    EXPECT_GT(glm::distance(man.GetPosition(), before), 5);
}
}  // namespace
