#include "engine/people/PersonView.h"
#include "game/interaction/PlayerScript.h"
#include "tests/PlayerHands.h"

using glm::vec3;

namespace
{
using CrowdedStreet = PlayedGame;

/// Stands before the florist, who can be talked to all the same, and is not in the picture while they talk.
TEST_F(CrowdedStreet, NobodyStandsInTheWayOfATalk)
{
    LoadScene("Street");
    Play(1);
    const vec3 florist = World::FindObject("penjual-bunga")->GetPosition(), way(1, 0, 0);
    PlayerScript::Instance()->object->SetPosition(florist + 2.1f * way + vec3(0, 0.8f, 0));
    SceneObject* const passerBy = World::Instantiate(*World::GetTemplate("crowd/Townsperson"));
    passerBy->SetPosition(florist + 1.3f * way);
    const auto isShown = [&] { return passerBy->GetComponent<PersonView>()->IsEnabled(); };
    Play(0.5f);
    LookAt(florist + vec3(0, 1, 0));
    EXPECT_TRUE(isShown());
    ASSERT_TRUE(player.Sees("Talk"));

    player.Press("E");
    Play(2);
    EXPECT_FALSE(isShown());
    for (int line = 0; line < 20 && !player.Sees("Talk"); ++line)
    {
        player.Press("Space");
        Play(1);
    }
    EXPECT_TRUE(isShown());
}
}  // namespace
