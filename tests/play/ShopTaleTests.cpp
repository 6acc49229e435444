#include "engine/platform/GameWindow.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/GameInputManager.h"
#include "game/quests/QuestManager.h"
#include "game/save/OfflineDataManager.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// Those who have their carts around the shops of the street.
class ShopTales : public PlayedGame
{
protected:
    ShopTales() { OfflineDataManager::Instance()->brellineTotalRating = 1e6f; }

    void ComeIn(const std::string& scene = "Street")
    {
        LoadScene(scene);
        Play(0.5f);
    }
    void QuitAndComeBack(const std::string& scene = "Street")
    {
        GameWindow::closeRequested.Raise();
        StartAgain();
        ComeIn(scene);
    }

    /// Somebody speaks by themselves, once they can.
    void Listen()
    {
        for (int steps = 0; steps < 20 && !GameInputManager::Instance()->IsInDialogueCutscene(); ++steps)
            Play(0.5f);
        Play(1);
        TakePicture("talk");
        HearOut();
        Play(0.5f);
    }
    void Watch(const std::string& moment, float seconds, int pictures = 1)
    {
        for (int i = 0; i < pictures; ++i)
        {
            Play(seconds / static_cast<float>(pictures));
            TakePicture(moment);
        }
    }
    static vec3 PlaceOf(const std::string& thing) { return World::FindObject(thing)->GetPosition(); }
    static bool IsOver(const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); }

    void ExpectStandInCanteen(const std::string& standID)
    {
        LoadScene("Canteen");
        Play(0.5f);
        EXPECT_TRUE(StandManager::Instance()->GetStand(standID)->IsUnlocked());
    }
};

TEST_F(ShopTales, CleanHandsSqueakAndCrepesTakeTheirTime)
{
    ComeIn();
    StandAt({2.6f, 0, 5}, {4.7f, 1, 5});
    TakePicture("crepes");
    TalkTo("cook-crepes");
    StandAt({3.9f, 0, 5.8f}, PlaceOf("White cloth"));
    Use(PlaceOf("White cloth"), "Press your hands on it");
    Listen();
    EXPECT_TRUE(IsOver("crepes-1"));
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("crepes-2"));

    for (const char* quest : {"crepes-2", "crepes-4"})
    {
        ComeIn("Canteen");
        UseThing("Washbasin", 1, 1, "Wash your hands");
        Play(4);
        EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete(quest));
        QuitAndComeBack();
        TalkTo("cook-crepes");
        EXPECT_TRUE(IsOver(quest));
    }

    StandAt({3, 0, 5}, PlaceOf("Ready to fly/Pan"));
    for (int crepe = 0; crepe < 3; ++crepe)
    {
        Use(PlaceOf("Ready to fly/Pan"), "Flip!");
        LookAt({4.5f, 1.3f, 5});
        Watch("crepe", 4.8f, 2);
    }
    Listen();
    EXPECT_TRUE(IsOver("crepes-8"));
    Play(2.5f);
    EXPECT_TRUE(player.Sees("Mbak Amel's Cart"));
    ExpectStandInCanteen("gerobak-crepes");
    TakePicture("cart");
}
}  // namespace
