/*
 * Checks the clips of the body: that their moments are reported once per pass whatever the step,
 * that the walk closes its loop, and that feet on the ground keep their place. A MotionPlayer is
 * advanced by hand, without a scene or a loop.
 */
#include "engine/animation/MotionPlayer.h"
#include "engine/data/DataNode.h"
#include "engine/people/Skeleton.h"

#include <gtest/gtest.h>

class Motion : public testing::Test
{
protected:
    Motion() : clips(ReadClips(DataNode::FromFile("data/look/clips.json"))) {}

    ClipBook clips;
};

TEST_F(Motion, AMomentComesOnceHoweverLongTheStep)
{
    for (float step : {0.01f, 0.27f, 0.3f, 5.0f})
    {
        SCOPED_TRACE(step);
        MotionPlayer player;
        player.Play(clips.at("punch"));
        int hits = 0;
        // A step of 5 s passes the whole punch at once; the small ones go on long after it, and
        // neither may change the count.
        for (float time = 0; time < 5; time += step)
            player.Advance(step, [&hits](const std::string& moment) { hits += moment == "hit"; });
        EXPECT_EQ(hits, 1);
    }
}

TEST_F(Motion, ALoopRepeatsItsMomentsAndKeepsItsPose)
{
    const Clip& walk = clips.at("walk");
    int steps = 0;
    MotionPlayer player;
    player.Play(walk);
    // 995 hundredths are 9.95 rounds. Stopping short of the tenth end keeps rounding from adding a
    // step of an eleventh round.
    for (int frame = 0; frame < 995; ++frame)
        player.Advance(walk.length / 100, [&steps](const std::string& moment) { steps += moment == "step"; });
    EXPECT_EQ(steps, 20);  // two in each of ten rounds

    for (size_t i = 0; i < walk.tracks.size(); ++i)
        EXPECT_LT(glm::distance(walk.PoseAt(0).values[i], walk.PoseAt(walk.length * 0.9999f).values[i]), 0.5f) << i;
}

/// A sole that is down must stay where it is while the body walks on.
TEST_F(Motion, FeetDoNotSlide)
{
    constexpr float Speed = 1.1f;
    for (const char* name : {"walk", "run", "carry", "sneak"})
        for (const BodySize& size : {BodySize{1, 1, 1}, BodySize{1.35f, 1, 1}, BodySize{1.35f, 1, 1, 0.55f}})
        {
            SCOPED_TRACE(name);
            const Clip& clip = clips.at(name);
            const float playing = PlayingSpeed(clip, size, Speed);
            const auto sole = [&](float share)
            {
                // The share runs over the part of the clip in which the foot is down.
                const float clipTime = clip.length * clip.steps->ground * share;
                const Skeleton skeleton = PoseBody({}, size, clip.PoseAt(clipTime));
                // The foot's place in the body plus the way walked so far; dividing by the playing
                // speed turns clip time into real time.
                return (skeleton.foot[0] * glm::vec4(0, -0.045f, 0, 1)).z + Speed * clipTime / playing;
            };
            EXPECT_NEAR(sole(0.25f), sole(0.55f), 0.002f);
        }
}
