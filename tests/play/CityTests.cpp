/*
 * Checks two things about places: that she cannot walk or jump out of the City scene, and that the
 * internet cafe keeps its own light at noon. The first test runs through a table of borders with
 * the same body, and the second compares the light in use with the one that the hour alone would
 * give.
 */
#include "engine/render/Daylight.h"
#include "game/core/clock/DayNightManager.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
class City : public PlayedGame
{
};

/// Where no house stands she runs and jumps against what does.
TEST_F(City, EndsAtItsBorders)
{
    // Starting point of her feet, and a direction that need not have length 1.
    struct Border
    {
        const char* name;
        vec3 from, way;
    };
    const Border borders[] = {{"road to the street", {0, 0, -24}, {0, 0, -1}},
                              {"beside its gate", {3, 0, -25}, {0.2f, 0, -1}},
                              {"road works", {-14, 0, 0}, {-1, 0, 0}},
                              {"beside the road works", {-15, 0, 2.6f}, {-1, 0, 0.2f}},
                              {"behind the police post", {19, 0, -9}, {0.4f, 0, 1}},
                              {"hedge of the car park", {25, 0, -10}, {0, 0, 1}},
                              {"wall of the car park", {25, 0, -16}, {1, 0, 0}},
                              {"hedge of the market", {23, 0, 13}, {0, 0, -1}},
                              {"along the top of that hedge", {25.3f, 0.8f, 10.6f}, {1, 0, 0}},
                              {"between market and music", {24, 0, 14}, {1, 0, 0.3f}},
                              {"beside the clinic", {-17, 0, 13}, {-0.6f, 0, 1}},
                              {"hedge of the food court", {-25, 0, -13}, {-1, 0, 0.1f}}};
    LoadScene("City");
    PlayFrame();
    SceneObject& body = *PlayerScript::Instance()->object;
    for (const Border& border : borders)
    {
        body.SetPosition(border.from + vec3(0, 0.8f, 0));
        Play(0.3f);
        // Looks at a point far beyond the border: beside the clinic it is (-17, 0, 13) + 20 *
        // (-0.6, 0, 1), which is (-29, 0, 33), at a height of 1.4.
        LookAt(border.from + border.way * 20.0f + vec3(0, 1.4f, 0));
        player.Hold("W");
        // W stays down through all five jumps, 4.5 s in all.
        for (int jump = 0; jump < 5; ++jump)
        {
            player.Press("Space");
            Play(0.9f);
        }
        player.LetGo("W");
        const vec3 end = body.GetPosition();
        EXPECT_LT(glm::distance(end, border.from), 6.5f) << border.name << ": " << end.x << ", " << end.z;
    }
}

TEST_F(City, KeepsTheSunOutOfItsInternetCafe)
{
    LoadScene("Warnet");
    PlayFrame();
    DayNightManager::Instance()->timeOfDay = 12;
    // Another frame, so that the light follows the new hour.
    PlayFrame();
    EXPECT_GT(Daylight::GetLight().lamps, 0.5f);
    EXPECT_LT(Daylight::GetLight().sky.r, Daylight::GetLightOf(12).sky.r / 2);
}
}  // namespace
