/*
 * Sends the player through exits and through the scene loader, and checks where she arrives, when
 * she may move again and what she keeps. FindExit searches the teleporters of the present scene
 * for the one that leads to a given scene, so after a journey it finds the door back by the name
 * of the scene she came from. Take uses such an exit and returns once the new scene is there and
 * loading is over.
 */
#include "engine/base/Log.h"
#include "game/core/CooldownManager.h"
#include "game/core/GameManager.h"
#include "game/core/clock/DayNightManager.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/core/travel/SceneLoadManager.h"
#include "game/interaction/PlayerScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "tests/PlayerHands.h"

namespace
{
class Travel : public PlayedGame
{
protected:
    void Begin(const std::string& scene)
    {
        LoadScene(scene);
        PlayFrame();
    }

    static OnTriggerChangeSceneTeleport* FindExit(const std::string& to)
    {
        for (const auto& teleporter : ChangeSceneTeleportManager::Instance()->teleporters)
            if (teleporter->sceneName.name == to)
                return teleporter.Get();
        return nullptr;
    }

    // The present scene has to have an exit to the one named here. After 1.1 s the new scene must
    // be there, though perhaps still covered, and a second later loading must have ended.
    void Take(const std::string& to)
    {
        FindExit(to)->Execute();
        Play(1.1f);
        ASSERT_EQ(World::GetSceneName(), to);
        Play(1);
        ASSERT_FALSE(SceneLoadManager::IsInLoading());
    }

    /// Seen from above.
    static float GetDistanceFrom(const OnTriggerChangeSceneTeleport* exit)
    {
        const glm::vec3 way =
            exit->spawnAbisTeleportPos->GetPosition() - PlayerScript::Instance()->object->GetPosition();
        return glm::length(glm::vec2(way.x, way.z));
    }
};

TEST_F(Travel, EndsAtTheDoorBackOrWhereTheGateSendsHer)
{
    Begin("School");
    // The position is noted while the school is loaded, since the exits found later are those of
    // other scenes.
    const glm::vec3 gate = FindExit("Street")->spawnAbisTeleportPos->GetPosition();
    Take("Street");
    EXPECT_LT(GetDistanceFrom(FindExit("School")), 0.3f);
    Take("City");
    EXPECT_LT(GetDistanceFrom(FindExit("Street")), 0.3f);
    Take("School");  // by bus, but she left through the gate
    EXPECT_LT(glm::distance(PlayerScript::Instance()->object->GetPosition(), gate), 1.2f);
    Take("City");
    // This time she left by the exit to the city, so she comes back there and no longer at the
    // gate.
    Take("School");  // that held only once
    EXPECT_LT(GetDistanceFrom(FindExit("City")), 0.3f);
}

TEST_F(Travel, ForgetsTheGateWhenSheGoesThroughTheMenu)
{
    Begin("School");
    Take("Street");
    SceneLoadManager::Instance()->GoToMainMenu();
    Play(3);
    SceneLoadManager::Instance()->MainMenuPlayBtn();
    Play(6);
    Take("School");
    // The way through the menu has wiped out the gate by which she left before, so she does not
    // arrive at the exit to the street.
    EXPECT_LT(GetDistanceFrom(FindExit("Canteen")), 0.3f);
}

TEST_F(Travel, HoldsThePlayerAndHerTimeUntilSheCanSeeAgain)
{
    const auto canMove = [] { return !PlayerScript::Instance()->playerMovementScript->controller->movementDisabled; };
    Begin("School");
    GameManager::Instance()->SetCurrency(CurrencyType::Lp, 70);
    DayNightManager::Instance()->timeOfDay = 12;
    CooldownManager::Instance()->StartCooldown("fishing");
    const float wait = CooldownManager::Instance()->GetRemainingCooldown("fishing");
    FindExit("Canteen")->Execute();
    // Take shows that a journey is over after 2.1 s at the latest. At 1.5 s the new scene is there
    // but loading goes on, and neither the cooldown nor the clock may have moved on.
    Play(1.5f);
    EXPECT_TRUE(SceneLoadManager::IsInLoading());
    EXPECT_FALSE(canMove());
    EXPECT_EQ(CooldownManager::Instance()->GetRemainingCooldown("fishing"), wait);
    EXPECT_EQ(DayNightManager::Instance()->timeOfDay, 12);
    Play(1);
    EXPECT_TRUE(canMove());
    EXPECT_EQ(GameManager::Instance()->GetCurrency(CurrencyType::Lp), 70);
}

TEST_F(Travel, GoesWhereItWasSentLastAndStaysOpenNoLongerThanThat)
{
    Begin("School");
    SceneLoadManager& loader = *SceneLoadManager::Instance();
    for (const float moment : {1.0f, 1.2f})  // as the first scene comes, and when it is there, but still covered
    {
        SCOPED_TRACE(moment);
        loader.LoadScene("Street");
        Play(moment);
        ASSERT_EQ(World::GetSceneName(), "Street");
        // The second journey begins before the first has ended. What is left of the first must
        // neither end the loading early nor keep her in the street.
        loader.LoadScene("City");
        Play(0.8f);
        EXPECT_TRUE(SceneLoadManager::IsInLoading()) << "the end of the first way has ended the second";
        Play(1);
        EXPECT_EQ(World::GetSceneName(), "City");
        EXPECT_FALSE(SceneLoadManager::IsInLoading());
    }

    const LogCatcher log;
    loader.LoadScene("Atlantis");
    EXPECT_FALSE(SceneLoadManager::IsInLoading()) << "nobody would let her out";
}
}  // namespace
