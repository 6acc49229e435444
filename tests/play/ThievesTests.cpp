#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "game/canteen/StandManager.h"
#include "game/canteen/StandScript.h"
#include "game/core/PlayerHold.h"
#include "game/core/clock/DayNightManager.h"
#include "game/events/EventManager.h"
#include "game/services/achievements/AchievementManager.h"
#include "game/ui/popups/OneTimePopUpManagers.h"
#include "tests/play/VisitedGame.h"

#include <cmath>

namespace
{
/// Somebody helps himself to food in the canteen.
class Thieves : public VisitedGame
{
protected:
    enum Act  // as data/animators/thief.json knows them
    {
        Sneaks,
        Runs,
        Steals,
        LooksRound
    };

    void Come(const std::string& eventID)
    {
        OfflineDataManager::Instance()->currTime = 9;
        OneTimePopUpManagers::NoteAsShown(OneTimePopUpType::NonjokPelanggan);  // a guest may be in her way
        ComeIn("Canteen", eventID);
        name = eventID == "tuyul" ? "Tuyul/Tuyul" : "Thief/Thief";
        stand = StandManager::Instance()->GetStand("stand-gorengan");  // where else is anything to steal?
        stockBefore = stand->stockAmount;
    }
    void HurryToStand() { Find()->SetPosition(stand->besideQueue->ToWorld({0, 0, -1.5f})); }

    SceneObject* Find() const { return World::FindObject(name); }
    bool Does(Act act) const { return Find()->GetComponent<Animator>()->Get("MoveState") == static_cast<float>(act); }
    bool IsThere(const std::string& part) const { return World::FindObject(name + "/" + part)->IsActive(); }
    bool HasLoot() const { return Find() && IsThere("Loot"); }
    int GetProgress(const std::string& achievement) const
    {
        return AchievementManager::Instance()->GetSaveData(achievement)->progress;
    }

    void ExpectHeLeaves()
    {
        PlayUntil([this] { return !Find(); }, 20);
        EXPECT_TRUE(EventManager::Instance()->GetActiveEvents().empty());
    }

    /// She runs after him, and hits him whenever she is near enough.
    template <class Condition> void ChaseUntil(const Condition& holds)
    {
        player.Hold("Left Shift");
        for (int tenths = 0; tenths < 100 && Find() && !holds(); ++tenths)
        {
            const glm::vec3 way = Camera::GetActive()->object->ToLocal(Find()->ToWorld({0, 0.6f, 0}));
            const glm::vec2 turn(std::atan2(way.x, way.z), std::atan2(way.y, glm::length(way)));
            player.Look(glm::degrees(turn) * 4.0f);
            const bool isNear = glm::length(way) < 2;
            isNear ? player.LetGo("W") : player.Hold("W");
            if (isNear)
                player.Press("Mouse/Left");
            Play(0.1f);
        }
        player.LetGo("W");
        player.LetGo("Left Shift");
        EXPECT_TRUE(holds());
    }

    std::string name;
    StandScript* stand = nullptr;
    int stockBefore = 0;
};

TEST_F(Thieves, AreCaughtByWhoeverRunsAfterThem)
{
    Come("pencuri");
    StandAt(stand->object->ToWorld({2.6f, 0, -0.9f}), stand->object->ToWorld({0, 0.6f, 2}));
    HurryToStand();
    PlayUntil([this] { return HasLoot(); }, 10);
    EXPECT_LT(stand->stockAmount, stockBefore);
    Play(1);
    EXPECT_TRUE(player.Sees("A thief took your stock!"));
    TakePicture("runs");
    const int stolen = stockBefore - stand->stockAmount, full = 200;
    stand->stockAmount = full;  // a robot has seen to it
    ChaseUntil([this] { return !HasLoot(); });
    EXPECT_EQ(stand->stockAmount, full + stolen);
    TakePicture("caught");
    EXPECT_TRUE(IsThere("Feelings/Face"));
    EXPECT_EQ(GetProgress("achievement-thief-1"), 1);
    ExpectHeLeaves();
}

/// He thinks that they play tag.
TEST_F(Thieves, WhoAreStoppedBeforeTheStandHaveNothingToGiveBack)
{
    Come("tuyul");
    Play(3);
    EXPECT_FALSE(World::FindObject(name + "/Tune")->GetComponent<Particles>()->GetParticles().empty())
        << "whoever plays without sound does not notice him";
    ChaseUntil([this] { return Does(Runs); });
    TakePicture("claps");
    EXPECT_FALSE(IsThere("Feelings/Face"));
    EXPECT_EQ(GetProgress("achievement-tuyul-1"), 1);
    EXPECT_EQ(GetProgress("achievement-thief-1"), 0);
    ExpectHeLeaves();
    EXPECT_EQ(stand->stockAmount, stockBefore);
}

TEST_F(Thieves, FindNothingAtAnEmptyStand)
{
    Come("pencuri");
    stand->stockAmount = 0;
    HurryToStand();
    PlayUntil([this] { return Does(Runs); }, 10);
    Play(1);
    EXPECT_FALSE(HasLoot());
    EXPECT_FALSE(player.Sees("A thief took your stock!"));
}

TEST_F(Thieves, AreNewsForWhoeverWasBusyThen)
{
    Come("pencuri");
    HurryToStand();
    PlayerHold story;
    story.Set(true);
    PlayUntil([this] { return HasLoot(); }, 10);
    Play(10);
    story.Set(false);
    Play(1.5f);
    EXPECT_TRUE(player.Sees("A thief took your stock!"));
}

TEST_F(Thieves, GoHomeWhateverTheyDoWhenTheirTimeIsOver)
{
    const struct
    {
        Act act;
        bool isNight;
    } cases[] = {{Sneaks, false}, {LooksRound, true}, {Steals, false}, {Runs, true}};
    for (const auto& [act, isNight] : cases)
    {
        SCOPED_TRACE(act);
        Come("tuyul");
        const glm::vec3 sign = World::FindObject("Open sign")->ToWorld({0, -1, 0});
        StandAt({-2.4f, 0, -1.1f}, {-2.4f, 1, -8});
        LookAt(sign);
        if (act == Runs || act == Steals)
            HurryToStand();
        PlayUntil([this, act] { return Does(act); }, 15);
        if (isNight)
            DayNightManager::Instance()->timeOfDay = 17.99f;
        else
            Use(sign, "Close the canteen");
        Play(1);
        ReadLessons();  // it is her first night
        ExpectHeLeaves();
        EXPECT_EQ(stand->stockAmount < stockBefore, act == Runs);
    }
}

/// So says an officer.
TEST_F(Thieves, AreNeededInThreeCopies)
{
    HavePlayed("Story2-47");
    LoadScene("City");
    Play(1);
    StandAt(World::FindObject("mini-form")->ToWorld({1.2f, 0, 3.6f}),
            World::FindObject("mini-form")->ToWorld({0, 0.7f, 0}));
    TakePicture("form");
    TalkTo("mini-form/polisi");
    for (const char* who : {"pencuri", "tuyul", "pencuri"})
    {
        Come(who);
        StandAt({-3.4f, 0, -9}, {-3.4f, 1, -14});
        ChaseUntil([this] { return Does(Runs); });
        EXPECT_TRUE(player.Sees("Next copy, please!"));
    }
    LoadScene("City");
    Play(1);
    const float money = OfflineDataManager::Instance()->money;
    TalkTo("mini-form/polisi");
    TakePicture("three coins");
    EXPECT_EQ(OfflineDataManager::Instance()->money, money + 90);
    EXPECT_EQ(OfflineDataManager::Instance()->miniQuestCompleted, 1);
}
}  // namespace
