/*
 * Visits the village by day and by night, walks to the same spot each time and checks when "putih"
 * is there. Arrive loads the scene anew, so calling it starts another visit, while WalkToTheTree
 * alone repeats the walk within the same one.
 */
#include "game/core/clock/DayNightManager.h"
#include "game/ui/popups/PopUpWindow.h"
#include "tests/PlayerHands.h"

namespace
{
/// By the forest, under the old tree.
class WhiteLady : public PlayedGame
{
protected:
    void Arrive(float hour)
    {
        LoadScene("Village");
        PlayFrame();
        DayNightManager::Instance()->timeOfDay = hour;
        Play(1);
        PopUpWindow::CloseAll();  // a word about the night
    }
    void WalkToTheTree()
    {
        StandAt({6.3f, 0, 4.2f}, {6.3f, 1, 10});
        player.Hold("W");
        Play(1);
        player.LetGo("W");
    }
};

TEST_F(WhiteLady, BrushesHerTeethOnceInEachNightlyVisit)
{
    Arrive(12);
    WalkToTheTree();
    EXPECT_FALSE(IsThere("putih")) << "by day";

    Arrive(21);
    WalkToTheTree();
    EXPECT_TRUE(IsThere("putih"));
    TakePicture("sees her");
    Play(1);
    TakePicture("one moment");
    Play(1.2f);
    TakePicture("gurgles");
    Play(1);
    EXPECT_FALSE(IsThere("putih"));
    // Same visit, since there is no new Arrive: the second walk must not bring her back.
    WalkToTheTree();
    EXPECT_FALSE(IsThere("putih")) << "again";
}
}  // namespace
