#include "engine/navigation/Navigation.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

#include <map>

using glm::vec3;

namespace
{
class Places : public PlayedGame
{
};

TEST_F(Places, LeadOnFootToEachOfTheirExitsButNotBehindThem)
{
    const std::map<std::string, std::string> prompts = {{"Canteen", "The Brelline"}, {"School", "School Yard"},
                                                        {"Street", "Food Street"},   {"Village", "Home Village"},
                                                        {"City", "City Centre"},     {"Warnet", "Internet Café"}};
    const auto place = [](vec3 feet) { PlayerScript::Instance()->object->SetPosition(feet + vec3(0, 0.8f, 0)); };

    for (const std::string scene : {"School", "Street", "City", "Warnet"})
    {
        LoadScene(scene);
        PlayFrame();
        World::FindObject("People")->SetActive(false);  // they would stand in the way
        const auto& exits = ChangeSceneTeleportManager::Instance()->teleporters;
        const vec3 start = exits.front()->spawnAbisTeleportPos->GetPosition();
        place(start);
        Play(1);

        for (const auto& exit : exits)
        {
            SCOPED_TRACE(scene + " to " + exit->sceneName.name);
            const vec3 gate = exit->object->GetPosition(), arrival = exit->spawnAbisTeleportPos->GetPosition();
            EXPECT_TRUE(Navigation::GetPathLength(start, arrival));
            EXPECT_FALSE(Navigation::GetPathLength(start, gate + 3.5f * (gate - arrival)));

            place(gate + 1.8f * (arrival - gate));
            LookAt(gate + vec3(0, 1.2f, 0));
            EXPECT_TRUE(player.Sees(prompts.at(exit->sceneName.name)));
            player.Hold("W");
            for (int jump = 0; jump < 4; ++jump)
            {
                player.Press("Space");
                Play(0.7f);
            }
            player.LetGo("W");
            EXPECT_LT(glm::distance(PlayerScript::Instance()->object->GetPosition(), arrival), 2.3f);
        }
    }
}
}  // namespace
