/*
 * Fights the story's bosses with keys and mouse, and checks single rules of the fights by calling
 * the bosses directly. Begin places a fight from its template and starts it; without a name it
 * starts the same one again. Win then plays in small steps, choosing a move by the nearest boss
 * who stands, until the arena is no longer active. The bosses' blows take money, so the tests read
 * her losses from the currency.
 */
#include "engine/animation/Animator.h"
#include "engine/ui/pieces/Bar.h"
#include "game/core/GameManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/story/fights/BossFight.h"
#include "game/story/fights/StoryBoss.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
/// On a meadow, by keys and mouse.
class Fights : public PlayedGame, public testing::WithParamInterface<std::string>
{
protected:
    Fights()
    {
        LoadScene("Playground");
        Play(1);
        // Plenty, so that a blow costs its full price: whoever has less than 20 loses nothing, and
        // no loss could be seen.
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, 100000);
    }

    void Begin(const std::string& name)
    {
        constexpr vec3 meadow{-30, 0, -30};  // with room to step back
        fight = World::Instantiate(*World::GetTemplate("story/fights/" + name), {.position = meadow});
        PlayFrame();
        Begin();
    }
    void Begin()
    {
        fight->GetComponent<BossFight>()->StartBossFight();
        Play(1);
        EXPECT_TRUE(IsGoingOn());
    }
    bool IsGoingOn() const { return fight->FindChild("Arena")->IsActive(); }
    std::vector<StoryBoss*> GetBosses() const { return fight->GetComponentsInChildren<StoryBoss>(); }

    static vec3 GetPlace() { return PlayerScript::Instance()->object->GetPosition(); }
    static float GetMoney() { return GameManager::Instance()->GetCurrency(CurrencyType::Lp); }
    static void Punch(StoryBoss& boss, int times)
    {
        for (int punches = 0; punches < times; ++punches)
            boss.Punched(/*isOneHit*/ false);
    }

    /// The nearest one who stands.
    StoryBoss* FindOpponent() const
    {
        StoryBoss* nearest = nullptr;
        float distance = 100;
        for (StoryBoss* boss : GetBosses())
            if (const float way = glm::distance(boss->object->GetPosition(), GetPlace());
                !boss->IsDown() && way < distance)
            {
                nearest = boss;
                distance = way;
            }
        return nearest;
    }

    // Only the first 0.7 seconds of the blow count; later on, stepping back is no longer worth it
    // and Win goes on with its other moves.
    static bool IsAboutToHit(const StoryBoss& boss)
    {
        Animator& animator = *boss.object->GetComponent<Animator>();
        return animator.GetState() == "blow" && animator.GetStateTime() < 0.7f;
    }

    void Step(const std::string& key, float seconds)
    {
        player.Hold(key);
        Play(seconds);
        player.LetGo(key);
    }

    // Does one part per call and relies on Win to call it again. With empty hands she turns to a
    // bottle and tries to take it; if it is too far, she walks towards it, as she faces it
    // already. As soon as she holds something, she throws it at the boss.
    void ThrowSambal(const StoryBoss& boss)
    {
        if (!HoldsSomething())
        {
            const SceneObject* const bottle = World::FindObject("Sambal");
            if (!bottle)
                return Play(0.2f);
            LookAt(bottle->GetPosition() + vec3(0, 0.1f, 0));
            player.Press("Mouse/Right");
            Play(0.4f);
        }
        if (!HoldsSomething())
            return Step("W", 0.3f);
        LookAt(boss.object->GetPosition() + vec3(0, 1.3f, 0));
        player.Press("Mouse/Left");
        Play(0.6f);
    }

    void Win(bool isCareful)
    {
        constexpr int mostSteps = 1000;
        // The limit keeps a fight that nobody can win from running forever; the expectation after
        // the loop then fails.
        for (int step = 0; step < mostSteps && IsGoingOn(); ++step)
        {
            if (step % 25 == 0)
                TakePicture(fight->name);
            StoryBoss* const boss = FindOpponent();
            // All are down but the fight is not over yet, so there is nothing to do but wait.
            if (!boss)
            {
                Play(0.5f);
                continue;
            }
            LookAt(boss->object->GetPosition() + vec3(0, 1.1f, 0));
            // The order matters: getting away from a blow comes before all else, then the throw,
            // as punches are no use on a boss who is untouchable. Who is not careful skips both
            // and only walks up to 3.2 and punches.
            if (isCareful && IsAboutToHit(*boss))
                Step("S", 0.5f);
            else if (isCareful && boss->IsUntouchable())
                ThrowSambal(*boss);
            else if (glm::distance(boss->object->GetPosition(), GetPlace()) > 3.2f)
                Step("W", 0.2f);
            else
                player.Press("Mouse/Left");
            Play(0.1f);
        }
        EXPECT_FALSE(IsGoingOn()) << "nobody wins";
    }

    SceneObject* fight = nullptr;
};

TEST_P(Fights, AreWonByWhoStepsAsideAndByWhoOnlyPunches)
{
    Begin(GetParam());
    Win(/*isCareful*/ true);

    Play(2);
    // The same fight once more, which also checks that a fight that was won can be started again.
    Begin();
    for (StoryBoss* boss : GetBosses())
        Punch(*boss, 20);  // he is tired, to save time
    const float had = GetMoney();
    Win(/*isCareful*/ false);
    EXPECT_LT(GetMoney(), had) << "nobody has hit her";
}

INSTANTIATE_TEST_SUITE_P(, Fights,
                         testing::Values("Stranger", "BlackJacket", "BlackJacketFaster", "StrangerJumps", "Hitap",
                                         "FalseTalik", "SmokeTalik", "HitapAndMeon", "Stuntman"),
                         [](const auto& name) { return name.param; });

class FightRules : public Fights
{
};

TEST_F(FightRules, ABlowCostsNothingForWhoHasLess)
{
    struct Case
    {
        float had, lost;
    };
    // Around the limit of 20: who has 21 keeps 1, who has exactly 20 loses all of it, and who has
    // 19 keeps everything.
    for (const auto [had, lost] : {Case{100000, 120}, Case{21, 20}, Case{20, 20}, Case{19, 0}, Case{0, 0}})
    {
        SCOPED_TRACE(had);
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, had);
        Begin("Stranger");
        GetBosses().front()->TakeMoney();
        EXPECT_EQ(GetMoney(), had - lost);
        // Gone before the next case begins its own fight at the same spot.
        World::Destroy(fight);
        PlayFrame();
    }
}

TEST_F(FightRules, NobodyLosesAllWhileSheIsAway)
{
    Begin("Stranger");
    StoryBoss& boss = *GetBosses().front();
    const auto loseBy = [&](int hits)
    {
        const float had = GetMoney();
        for (int hit = 0; hit < hits; ++hit)
            boss.TakeMoney();
        return had - GetMoney();
    };
    const float one = loseBy(1);
    // From 100000 one blow costs 120, so 500 blows must stay below 35 times 120, which is 4200,
    // instead of 60000. After that they cost nothing until she punches back.
    EXPECT_LT(loseBy(500), 35 * one);
    EXPECT_EQ(loseBy(1), 0);
    boss.Punched(/*isOneHit*/ false);
    EXPECT_EQ(loseBy(1), one);
}

TEST_F(FightRules, TwoHaveToBeDownAtOnce)
{
    Begin("HitapAndMeon");
    StoryBoss &hitap = *GetBosses()[0], &meon = *GetBosses()[1];
    Punch(hitap, 100);
    // One who is down alone gets up again: still down after 10 seconds, up after 30. Only when the
    // other is down at the same time does the fight end.
    Play(10);
    EXPECT_TRUE(hitap.IsDown() && IsGoingOn());
    Play(20);
    EXPECT_FALSE(hitap.IsDown()) << "he has got up again";
    Punch(meon, 100);
    Punch(hitap, 100);
    EXPECT_TRUE(hitap.IsDown() && meon.IsDown());
    Play(3);
    EXPECT_FALSE(IsGoingOn());
}

TEST_F(FightRules, WhoAimsRoughlyHitsAsWell)
{
    Begin("Hitap");
    const Bar& health = *fight->GetComponentInChildren<Bar>();
    // Aims 0.4 beside the middle of the boss, and the bar must still fall below its full share of
    // 1.
    LookAt(GetBosses().front()->object->GetPosition() + vec3(0.4f, 1.2f, 0));
    player.Press("Mouse/Left");
    Play(0.5f);
    EXPECT_LT(health.share, 1);
}

TEST_F(FightRules, KeepTheirMusicWhenSomethingElseEnds)
{
    Begin("Stranger");
    GameManager::Instance()->ReturnToSceneBGM();  // as stories do at dawn
    Play(2);
    EXPECT_TRUE(player.Hears("Fight Theme"));
}

TEST_F(FightRules, WhoJumpsLandsOnHerSideOfAWall)
{
    const vec3 wall = World::FindObject("Wall to lean at")->GetPosition();
    Begin("StrangerJumps");
    // Boss and player are both on the side of the wall with the smaller z, she only 0.6 from it,
    // so a jump that overshoots her would land behind the wall.
    fight->SetPosition(wall + vec3(0, 0, -6));
    StandAt(wall + vec3(0, 0, -0.6f), wall);
    const StoryBoss& boss = *GetBosses().front();
    // Untouchable means in the air here: the first loop waits for the jump, the second for the
    // landing.
    while (!boss.IsUntouchable())
        Play(0.1f);
    while (boss.IsUntouchable())
        Play(0.1f);
    EXPECT_LT(boss.object->GetPosition().z, wall.z);
}

TEST_F(FightRules, WhoWalksAwayCanComeBack)
{
    Begin("Stranger");
    Punch(*GetBosses().front(), 20);
    // 40 away is far enough to end the fight and its music within three seconds. Begin then starts
    // the same fight again, although its boss had been punched.
    PlayerScript::Instance()->TeleportPlayer(GetPlace() + vec3(40, 0, 0), {}, false, true);
    Play(3);
    EXPECT_FALSE(IsGoingOn());
    EXPECT_FALSE(player.Hears("Fight Theme"));
    Begin();
    EXPECT_TRUE(IsGoingOn() && player.Hears("Fight Theme"));
}
}  // namespace
