/*
 * Opens the journal of a new player and lets it mark the way to whoever the chosen quest is about.
 * The mark is kept in the save as a person and a scene, and the tests read it there or through the
 * map. Quests and errands are started, carried on and claimed directly through their managers, so
 * that only the journal itself is played by hand. Other cases are people who can't be visited now,
 * giving up an errand and using a gamepad.
 */
#include "game/core/PopularityRankManager.h"
#include "game/map/MapScreenScript.h"
#include "game/quests/QuestManager.h"
#include "game/quests/errands/MiniQuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "game/ui/screens/GameUIScreensManager.h"
#include "tests/PlayerHands.h"

namespace
{
/// The player looks up what there is to do.
class Journal : public PlayedGame
{
protected:
    Journal() : PlayedGame(/*isNew*/ true)
    {
        LoadScene("Canteen");
        Play(0.5f);
    }

    // Waits half a second after each key, so that a screen has opened or closed before the next
    // one.
    void Press(const std::string& control)
    {
        player.Press(control);
        Play(0.5f);
    }
};

TEST_F(Journal, LeadsANewPlayerToSari)
{
    Press("J");
    EXPECT_TRUE(player.Sees("Your First Day"));
    Press("Return");
    EXPECT_TRUE(player.Sees("Show you the way?"));
    player.ClickOn("Yes, please");
    Play(0.5f);
    const OfflineDataManager& save = *OfflineDataManager::Instance();
    // The person and the scene are saved separately, as the map needs both to show the way.
    EXPECT_EQ(save.playerQuestMarkerTargetID, "ch0Saudara");
    EXPECT_EQ(save.playerMarkerSceneNameLocation, "Canteen");

    player.ClickOn("Clear mark");
    Play(0.2f);
    EXPECT_FALSE(MapScreenScript::HasMarker());
    EXPECT_FALSE(player.Sees("Clear mark"));

    // The journal is still open after the mark is cleared, so the same key now closes it.
    Press("J");
    EXPECT_FALSE(GameUIScreensManager::HasOpenScreen());
}

TEST_F(Journal, LeadsToWhomAnErrandIsAboutAndThenBack)
{
    const auto isMarked = [](const char* who, const char* where) { return MapScreenScript::IsMarked(who, where); };
    MiniQuestManager& errands = *MiniQuestManager::Instance();
    errands.AddMiniQuest("mini-torch", "satpam");
    Press("J");
    EXPECT_TRUE(player.Sees("Always On"));
    player.ClickOn("Mark");  // the last one
    Play(0.5f);
    player.ClickOn("Yes, please");
    Play(0.5f);
    EXPECT_TRUE(isMarked("ch3Kiluc", "Village"));
    // Stands for the delivery without playing it. The mark must then move by itself from the one
    // who gets the torch to the watchman who asked for it, in another scene.
    Deeds::done.Raise(Deed::Deliver, "kiluc");
    EXPECT_TRUE(isMarked("SQMalingSatpam", "School"));
    // With the reward claimed there is nobody left to go to, so the mark has to go too.
    errands.ClaimMiniQuest("satpam");
    EXPECT_FALSE(MapScreenScript::HasMarker());
}

TEST_F(Journal, LetsHerGiveUpAnErrand)
{
    const MiniQuestManager& errands = *MiniQuestManager::Instance();
    MiniQuestManager::Instance()->AddMiniQuest("mini-torch", "satpam");
    EXPECT_TRUE(HasOnHer("item-torch"));
    Press("J");
    // The wheel moves what is under the pointer, so it must first be over the page. The button
    // lies further down than the page shows at first.
    player.Point({1460, 300});
    player.Scroll(-10);
    Play(0.5f);
    player.ClickOn("Give it up");
    Play(0.5f);
    // The first click only brings up a question, and this one answers it with a button of the same
    // name.
    player.ClickOn("Give it up");
    Play(0.5f);
    EXPECT_FALSE(player.Sees("Always On"));
    // The torch came with the errand and has to go with it, or she could collect torches by taking
    // and giving up.
    EXPECT_FALSE(errands.FindMiniQuest("mini-torch") || HasOnHer("item-torch"));
}

TEST_F(Journal, LeadsToNobodyWhoHasWorriesOfHisOwn)
{
    // The level and the two claimed quests bring the story to a point where the watchman is busy
    // himself. The journal must then refuse and leave no mark, though the errand is open.
    PopularityRankManager::Instance()->currPopularityLevel = 10;
    QuestManager::Instance()->ClaimCompletedQuest("Story2-47");
    QuestManager::Instance()->ClaimCompletedQuest("Story3-1");
    MiniQuestManager::Instance()->AddMiniQuest("mini-torch", "satpam");  // for the watchman, who has lost his courage
    Press("J");
    player.ClickOn("Mark");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("They have worries of their own right now. Try again when those are over!"));
    EXPECT_FALSE(MapScreenScript::HasMarker());
}

TEST_F(Journal, CountsThreeHiddenChildrenAsOneGoal)
{
    MiniQuestManager::Instance()->AddMiniQuest("mini-hide", "bocah-jaga");
    // One child found out of three. The page must show a single goal that counts to three, not
    // three goals.
    Deeds::done.Raise(Deed::Deliver, "bocah-ngumpet");
    Press("J");
    EXPECT_TRUE(player.Sees("1/3"));
}

TEST_F(Journal, BeginsWithItsFirstQuestEachTimeThatItOpens)
{
    PopularityRankManager::Instance()->currPopularityLevel = 10;
    for (const char* played : {"Story0-12", "Story0-14"})
        QuestManager::Instance()->ClaimCompletedQuest(played);
    // One target for each of two openings. Five steps down after the first would change the second
    // if the journal remembered its place.
    std::string marked[2];
    for (std::string& target : marked)
    {
        for (const char* key : {"J", "Return", "Return"})  // yes, show me
            Press(key);
        target = OfflineDataManager::Instance()->playerQuestMarkerTargetID;
        for (int steps = 0; steps < 5; ++steps)
            Press("Down");
        // Closes the journal, so that J opens it again in the next round.
        Press("J");
    }
    EXPECT_EQ(marked[0], marked[1]);
}

TEST_F(Journal, SaysWhenSomebodyIsNotThere)
{
    PopularityRankManager::Instance()->currPopularityLevel = 6;
    // Started directly, without the quests that lead up to it. It is not night, so Return must
    // give the reason and not the usual question about the way.
    QuestManager::Instance()->StartQuest("babi-ngepet-4");
    Press("J");
    EXPECT_TRUE(player.Sees("Piggy Bank on Legs"));
    Press("Return");
    EXPECT_TRUE(player.Sees("They only come out at night. Try again when the moon is up!"));
    EXPECT_FALSE(MapScreenScript::HasMarker());
}

TEST_F(Journal, IsFoundWithAGamepadAndHasAPageForEachKindOfQuest)
{
    // The gamepad has no key for the journal here, so the way leads through the menu, one entry
    // down.
    Press("Gamepad/Menu");
    Press("Gamepad/D-pad Down");
    Press("Gamepad/A");
    EXPECT_TRUE(player.Sees("Your First Day"));
    // Each RB turns one page further. The quest is on the first page and on that of the main
    // quests, but not on the next one, for side quests.
    Press("Gamepad/RB");
    EXPECT_TRUE(player.Sees("Your First Day")) << "a main quest";
    Press("Gamepad/RB");
    EXPECT_FALSE(player.Sees("Your First Day"));
    EXPECT_TRUE(player.Sees("Nothing")) << "no side quest yet";
    // One press has to lead back into the game, and not to the menu through which she came.
    Press("Gamepad/B");
    EXPECT_FALSE(GameUIScreensManager::HasOpenScreen());
}
}  // namespace
