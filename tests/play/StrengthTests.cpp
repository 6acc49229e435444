#include "game/core/GameManager.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PlayerPunchScript.h"
#include "game/interaction/PlayerScript.h"
#include "game/interaction/buffs/PlayerBuffManager.h"
#include "game/quests/QuestManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>

using glm::vec3;

namespace
{
/// Where something makes her fast or strong, and where she stands to use it.
struct Place
{
    const char* scene;
    vec3 feet, target;
    const char* prompt;
};
const Place jamu{"Street", {-10.5f, 0, 3.9f}, {-10.5f, 0.8f, 5.4f}, "Drink bitter jamu"};
const Place washbasin{"Canteen", {4.7f, 0, 2.6f}, {5.75f, 0.7f, 2.6f}, "Wash your hands"};
const Place toilet{"School", {-19.8f, 0.2f, 12}, {-19.8f, 0.5f, 13.7f}, "Use the toilet"};
const Place toiletAtHome{"Village", {-10.3f, 0.2f, -3.2f}, {-9.64f, 0.5f, -2.7f}, "Use the toilet"};
const Place lunch{"School", {-8.8f, 0, -0.2f}, {-8.8f, 0.7f, -1.7f}, "Eat a free lunch"};

class Strength : public PlayedGame
{
protected:
    void GoTo(const Place& place)
    {
        LoadScene(place.scene);
        PlayFrame();
        StandAt(place.feet, place.target);
    }
    void Use(const Place& place)
    {
        EXPECT_TRUE(player.Sees(place.prompt));
        player.Press("E");
    }
    void Travel(const std::string& scene)
    {
        SceneLoadManager::Instance()->LoadScene(scene);
        while (SceneLoadManager::IsInLoading())
            PlayFrame();
        Play(1);
    }

    /// How far she comes.
    float Walk(float seconds)
    {
        const vec3 start = PlayerScript::Instance()->object->GetPosition();
        player.Hold("S");
        Play(seconds);
        player.LetGo("S");
        return glm::distance(start, PlayerScript::Instance()->object->GetPosition());
    }
    static float GetTimeLeft(PlayerBuffType type)
    {
        return PlayerScript::Instance()->playerBuffManager->GetBuffScript(type)->timer;
    }
};

TEST_F(Strength, CostsAHundredInTheStreetAndIsWorthIt)
{
    GoTo(jamu);
    GameManager& money = *GameManager::Instance();
    money.SetCurrency(CurrencyType::Lp, 99);
    Use(jamu);
    Play(0.5f);
    EXPECT_TRUE(player.Sees("You can't buy this yet"));
    EXPECT_EQ(money.GetCurrency(CurrencyType::Lp), 99);
    const float way = Walk(1);

    GoTo(jamu);
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 150);
    Use(jamu);
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 50);
    EXPECT_TRUE(player.Sees("02:59"));
    EXPECT_NEAR(Walk(1) / way, 1.25f, 0.03f);
}

TEST_F(Strength, ComesFromCleanHands)
{
    GoTo(washbasin);
    QuestManager& quests = *QuestManager::Instance();
    quests.StartQuest("crepes-2");
    Hold("item-chair");
    Use(washbasin);
    Play(0.5f);
    EXPECT_TRUE(player.Sees("Empty your hands first"));
    EXPECT_FALSE(quests.IsQuestComplete("crepes-2"));

    Hold("");
    LookAt({5.75f, 1.6f, 1});
    LookAt(washbasin.target);
    Use(washbasin);
    EXPECT_TRUE(quests.IsQuestComplete("crepes-2"));
    EXPECT_FALSE(quests.IsQuestStarted("crepes-4"));
    EXPECT_LT(Walk(2.8f), 0.01f);
    EXPECT_TRUE(player.ReadAll().empty());
    Play(0.3f);
    EXPECT_TRUE(player.Sees("00:59"));
    EXPECT_TRUE(PlayerScript::Instance()->playerPunchScript->is1HitPunch);
    EXPECT_GT(Walk(1), 1);
}

TEST_F(Strength, GoesWithHerWhateverSheLeavesUnfinished)
{
    constexpr auto Punch = PlayerBuffType::OneHitPunch, Speed = PlayerBuffType::MoveSpeed;
    const struct
    {
        Place place;
        float until;  // she leaves, in seconds
        std::vector<PlayerBuffType> gains;
    } outings[] = {{jamu, 0.3f, {Speed}},
                   {washbasin, 0.3f, {Punch}},
                   {toilet, 0.2f, {Speed}},
                   {toiletAtHome, 0.7f, {Speed}},
                   {lunch, 0.3f, {Speed, Punch}}};
    for (const auto& [place, until, gains] : outings)
    {
        SCOPED_TRACE(place.prompt);
        GoTo(place);
        GameManager::Instance()->SetCurrency(CurrencyType::Lp, 100);
        Use(place);
        Play(until);
        const float speedLeft = GetTimeLeft(Speed);
        Travel("Village");
        PlayerScript::Instance()->TeleportPlayer({-0.6f, 0, -22}, {}, /*applyRotation*/ false, /*snapToGround*/ true);
        EXPECT_GT(Walk(0.5f), 0.5f);
        EXPECT_TRUE(player.Sees("Journal"));
        for (const PlayerBuffType type : {Punch, Speed})
            EXPECT_EQ(GetTimeLeft(type) > 0, std::ranges::count(gains, type) == 1);
        if (speedLeft > 0)  // it has stood still on the way
        {
            EXPECT_NEAR(GetTimeLeft(Speed), speedLeft - 1.5f, 0.1f);
        }

        Travel("MainMenu");
        Travel("Canteen");
        EXPECT_EQ(GetTimeLeft(Speed) + GetTimeLeft(Punch), 0);
    }
}
}  // namespace
