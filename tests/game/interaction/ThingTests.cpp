/*
 * Uses several things twice each and checks that their saying appears, their sound plays and
 * nothing is logged meanwhile.
 */
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "game/interaction/GenericInteractEventScript.h"
#include "tests/GameTest.h"

namespace
{
using Things = GameTest;

TEST_F(Things, AnswerWheneverTheyAreUsed)
{
    const LogCatcher log;
    for (const char* name : {"Bell", "Bench", "CanteenCat", "Poster"})
    {
        SCOPED_TRACE(name);
        SceneObject* const thing = World::Instantiate(*World::GetTemplate("things/" + std::string(name)));
        const SceneObject* const saying = thing->FindChild("Saying");
        // The second round begins after four seconds of play, so it also proves that the saying
        // has gone by itself and can come back.
        for (int times = 0; times < 2; ++times)
        {
            PlayFrame();
            EXPECT_FALSE(saying->IsActive());
            thing->GetComponent<TriggerEventBaseClass>()->Execute();
            Play(0.2f);
            EXPECT_TRUE(saying->IsActive());
            EXPECT_TRUE(thing->GetComponent<AudioSource>()->IsPlaying());
            Play(4);
        }
    }
    // The catcher lives through the whole loop, so a single line from one of the things fails the
    // test.
    EXPECT_EQ(log.lines, std::vector<std::string>());
}
}  // namespace
