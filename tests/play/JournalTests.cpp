#include "game/map/MapScreenScript.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
/// The player looks up what there is to do.
class Journal : public PlayedGame
{
protected:
    explicit Journal(bool isNew = true) : PlayedGame(isNew)
    {
        LoadScene("Canteen");
        Play(0.5f);
    }

    void Open()
    {
        player.Press("J");
        Play(0.5f);
    }
};

TEST_F(Journal, LeadsANewPlayerToSari)
{
    Open();
    EXPECT_TRUE(player.Sees("Your First Day"));
    player.Press("Return");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Show you the way?"));
    player.ClickOn("Yes, please");
    Play(0.5f);
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    EXPECT_EQ(save.playerQuestMarkerTargetID, "ch0Saudara");
    EXPECT_EQ(save.playerMarkerSceneNameLocation, "Canteen");

    player.ClickOn("Clear mark");
    Play(0.2f);
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_FALSE(player.Sees("Clear mark"));

    player.Press("J");
    Play(0.5f);
    EXPECT_FALSE(GameUIScreensManager::HasOpenScreen());
}
}  // namespace
