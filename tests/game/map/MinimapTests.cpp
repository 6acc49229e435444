/*
 * Checks where the mark on the small map is drawn as its goal moves away from the player, and that
 * a tap on that map opens the large one.
 */
#include "game/interaction/PlayerScript.h"
#include "game/map/MapMarkerScript.h"
#include "game/map/MapStuffSceneInstance.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
class Minimap : public PlayedGame
{
};

TEST_F(Minimap, KeepsHerMarkInSight)
{
    LoadScene("School");
    Play(0.5f);
    const vec3 here = PlayerScript::Instance()->object->GetPosition();
    MapMarkerScript& mark = *MapStuffSceneInstance::Instance()->mapMarker;
    struct Case
    {
        float away, shown;  // metres
    };
    // Up to 9.1 metres the mark is shown where it stands. From 12 or 40 metres it is drawn in to
    // 9.2, in the same direction.
    for (const auto [away, shown] : {Case{5, 5}, {9.1f, 9.1f}, {12, 9.2f}, {40, 9.2f}})
    {
        SCOPED_TRACE(away);
        const vec3 way = glm::normalize(vec3(3, 0, -4));
        mark.StandAt(here + way * away, /*isGoal*/ false);
        Play(0.1f);
        vec3 seen = mark.markerSprite->GetPosition() - here;
        seen.y = 0;
        EXPECT_LT(glm::distance(seen, way * shown), 0.05f);
    }
    // On the large map the mark returns to its true place, here still 40 metres away.
    mark.OpenMapScreen();
    Play(0.1f);
    EXPECT_LT(glm::distance(mark.markerSprite->GetPosition(), mark.object->GetPosition()), 0.01f);
}

TEST_F(Minimap, OpensTheLargeOneWhenItIsTapped)
{
    Platform::isPhone = true;
    LoadScene("School");
    Play(0.5f);
    player.TapOn("Minimap");
    Play(0.5f);
    EXPECT_TRUE(player.Sees("School Yard"));
}
}  // namespace
