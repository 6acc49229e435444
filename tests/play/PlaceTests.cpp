/*
 * Tries the borders of the scenes with the keys a player uses: exits have to stop her where she
 * can use them, counters and ropes must not trap her, and the pond must let her out. She is put at
 * a starting point, turned towards the obstacle and sent ahead, and then her position or her
 * controller is checked. The exits are also compared with the ways on the map and with the crests
 * that hang there.
 */
#include "engine/models/ModelView.h"
#include "engine/navigation/Navigation.h"
#include "game/core/travel/ChangeSceneTeleportManager.h"
#include "game/core/travel/OnTriggerChangeSceneTeleport.h"
#include "game/interaction/PlayerScript.h"
#include "game/map/MapScreenScript.h"
#include "game/player/body/Player.h"
#include "game/player/body/PlayerMovement.h"
#include "game/ui/localisation/LanguageLibraryManager.h"
#include "tests/PlayerHands.h"

#include <algorithm>
#include <cctype>

using glm::vec3;

namespace
{
// Puts the player before an obstacle and lets her run at it.
class Places : public PlayedGame
{
protected:
    // Four jumps of 0.7 seconds with W held all the time, so 2.8 seconds ahead without a stop
    // between them.
    void JumpAhead()
    {
        player.Hold("W");
        for (int jump = 0; jump < 4; ++jump)
        {
            player.Press("Space");
            Play(0.7f);
        }
        player.LetGo("W");
    }
};

// Changes the first letter alone: "Canteen" becomes "crest-canteen".
std::string PictureOf(std::string scene)
{
    scene[0] = static_cast<char>(std::tolower(scene[0]));
    return "crest-" + scene;
}

TEST_F(Places, EndAtTheirExitsWhichShowWhereTheyLead)
{
    // The player's object sits 0.8 above her feet, while arrival points lie on the ground.
    const auto place = [](vec3 feet) { PlayerScript::Instance()->object->SetPosition(feet + vec3(0, 0.8f, 0)); };

    for (const std::string scene : {"Canteen", "School", "Street", "Village", "City", "Warnet"})
    {
        LoadScene(scene);
        PlayFrame();
        World::FindObject("People")->SetActive(false);  // they would stand in the way
        // Map and scene have to agree: equally many ways and exits, and each exit's scene exactly
        // once among the ways.
        const auto& known = MapScreenScript::Instance()->FindPlace(scene)->waysTo;
        EXPECT_EQ(known.size(), ChangeSceneTeleportManager::Instance()->teleporters.size());
        for (const auto& exit : ChangeSceneTeleportManager::Instance()->teleporters)
        {
            SCOPED_TRACE(scene + " to " + exit->sceneName.name);
            EXPECT_EQ(std::ranges::count(known, exit->sceneName.name, &SceneName::name), 1);
            const vec3 gate = exit->object->GetPosition(), arrival = exit->spawnAbisTeleportPos->GetPosition();
            place(arrival);
            Play(1);
            // The point lies beyond the gate, on the line from the arrival point: if that is 2
            // before the gate, this is 7 behind it. No path may lead there, or people could walk
            // out of the scene.
            EXPECT_FALSE(Navigation::GetPathLength(arrival, gate + 3.5f * (gate - arrival)));
            EXPECT_EQ(exit->object->GetComponentInChildren<ModelView>()->GetModel(), PictureOf(exit->sceneName.name));

            // Starts behind the arrival point, 3.6 from the gate if that is 2 from it, and jumps
            // at the gate. She must neither get over it nor be held up so early that the prompt
            // stays away.
            place(gate + 1.8f * (arrival - gate));
            LookAt(gate + vec3(0, 1.2f, 0));
            JumpAhead();
            EXPECT_LT(glm::distance(PlayerScript::Instance()->object->GetPosition(), arrival), 2.5f);
            EXPECT_TRUE(player.Sees(LanguageLibraryManager::GetText(exit->interactionNameStringID)))
                << "whoever walks on until something stops her cannot leave";
        }
    }
}

TEST_F(Places, HoldNobodyWhoJumpsOverThings)
{
    LoadScene("Canteen");
    Play(1);
    // Each jump has a start and a point to look at, which also gives its direction.
    const struct
    {
        const char* what;
        vec3 from, target;
    } jumps[] = {{"the wholesaler's counter, from a table", {9.3f, 0.7f, -1.3f}, {11, 2, -1.3f}},
                 {"the rope round the plot", {8.5f, 0, -4.4f}, {8.5f, 1.2f, -3}}};
    for (const auto& [what, from, target] : jumps)
    {
        SCOPED_TRACE(what);
        PlayerScript::Instance()->TeleportPlayer(from, {}, /*applyRotation*/ false, /*snapToGround*/ true);
        LookAt(target);
        JumpAhead();
        const vec3 there = PlayerScript::Instance()->object->GetPosition();
        // Wherever she has ended up, a second of walking backwards has to take her more than 1
        // away; if she is stuck, it does not.
        player.Hold("S");
        Play(1);
        player.LetGo("S");
        EXPECT_GT(glm::distance(PlayerScript::Instance()->object->GetPosition(), there), 1);
    }
}

TEST_F(Places, LetHerOutOfThePondOntoTheJetty)
{
    LoadScene("Village");
    PlayFrame();
    const vec3 jetty = World::FindObject("Jetty")->GetPosition();
    // She starts in the water, 4.4 beside the jetty, so she is turned towards it and not set down
    // on the ground.
    PlayerScript::Instance()->TeleportPlayer(jetty + vec3(4.4f, 0.5f, 0), {0, 270, 0}, /*applyRotation*/ true,
                                             /*snapToGround*/ false);
    Play(2);
    player.Hold("W");
    Play(2.5f);
    // W is still held, so the jump carries her forward onto the planks. Both checks are needed,
    // because she could also stand on the ground in the water.
    player.Press("Space");
    Play(1);
    const auto* const she = PlayerScript::Instance()->playerMovementScript->controller.Get();
    EXPECT_TRUE(she->grounded);
    EXPECT_FALSE(she->inWater);
}
}  // namespace
