#include "engine/data/Describe.h"
#include "game/canteen/RespectManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/items/BuildItem.h"
#include "game/events/EventManager.h"
#include "game/events/EventNembak.h"
#include "tests/play/VisitedGame.h"

namespace
{
class SchoolVisitors : public VisitedGame
{
protected:
    /// From the side, for there may be flowers or a tree before him.
    void Address(const std::string& person, const std::string& prompt)
    {
        const SceneObject& there = *World::FindObject(person);
        StandAt(there.ToWorld({1.3f, 0, -0.5f}), there.ToWorld({0, 1, 0}));
        Use(there.ToWorld({0, 1, 0}), prompt);
        Play(0.5f);
    }
    void TalkWith(const std::string& person, const std::string& answers = "")
    {
        Address(person, "Talk");
        while (player.Sees("How to play"))
        {
            player.Press("Return");
            Play(0.5f);
        }
        TakePicture("talk");
        HearOut(answers);
    }
    void ExpectNobody()
    {
        for (const char* visitor : {"murid-sedih", "cowok-malu", "Adored girl"})
            EXPECT_FALSE(World::FindObject(visitor)) << visitor;
        EXPECT_TRUE(EventManager::Instance()->GetActiveEvents().empty());
    }
    static float GetRespect(RespectType type) { return RespectManager::Instance()->GetRespect(type); }
};

TEST_F(SchoolVisitors, ASadPupilIsComforted)
{
    for (const char* answer : {"1", "2"})
    {
        SCOPED_TRACE(answer);
        ComeIn("School", "bully");
        Await("murid-sedih");
        TakePicture("cries");
        const float pupils = GetRespect(RespectType::Student), teachers = GetRespect(RespectType::Teacher);
        TalkWith("murid-sedih", answer);
        Play(1.5f);
        TakePicture("flowers");
        EXPECT_EQ(GetRespect(RespectType::Student) > pupils, *answer == '1');
        EXPECT_EQ(GetRespect(RespectType::Teacher) > teachers, *answer == '2');
        EXPECT_TRUE(IsThere("Grown flowers"));
        Play(50);
        ExpectNobody();
    }
}

TEST_F(SchoolVisitors, AShyBoyAsksAGirl)
{
    for (const char* chance : {"100", "-1"})
    {
        SCOPED_TRACE(chance);
        ComeIn("School", "nembak");
        auto& event = *World::Find<EventNembak>();
        FromJson(event, std::string(R"({"nembakDiterimaChance": )") + chance + '}');
        Await("cowok-malu");
        TakePicture("comes");
        for (int i = 0; i < 12; ++i)
        {
            Play(1);
            TakePicture("practises");
        }
        TalkWith("cowok-malu");
        TakePicture("wish");
        const float pupils = GetRespect(RespectType::Student);
        Hold(event.GetItem()->itemID);
        Address("cowok-malu", "Give it");
        for (int i = 0; i < 30; ++i)
        {
            Play(1);
            TakePicture("asks");
        }
        EXPECT_EQ(GetRespect(RespectType::Student) > pupils, *chance == '1');
        Play(50);
        ExpectNobody();
    }
}
}  // namespace
