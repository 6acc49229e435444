/*
 * Sends the player through a pool and checks floating, diving, climbing out and running out of
 * breath. Water is a trigger box on its own layer, and the tests choose its place and size. The
 * fixture notes each report of OnWater, so a test can tell one long swim from several short ones,
 * and GetEyes gives the height that floating and diving are judged by.
 */
#include "engine/audio/AudioSource.h"
#include "game/core/Layer.h"
#include "tests/game/player/body/PlayerTest.h"

using glm::vec3;

namespace
{
/// A pool 3 m deep, from 0 to 6 m ahead. The water stands 0.2 m below its edges.
class Swimming : public PlayerTest
{
protected:
    Swimming()
    {
        // The ground's top is at -3 and both edges reach up to 0, which leaves the pool open from
        // z = 0 to 6.
        AddBox("ground", {0, -3.5f, 0}, {30, 1, 30});
        AddBox("edge", {0, -1.5f, -5}, {30, 3, 10});
        AddBox("edge", {0, -1.5f, 11}, {30, 3, 10});
        AddPlayer({0, 0, -1});
        she->OnWater.Add(she, [this](bool isIn) { waters.push_back(isIn); });
    }
    SceneObject* AddWater(vec3 middle, vec3 size)
    {
        SceneObject* water = AddBox("water", middle, size);
        water->layer = Layer::Water;
        // She has to pass through water, which a solid box would not let her do.
        water->GetComponent<Collider>()->isTrigger = true;
        return water;
    }
    float GetEyes() const { return player->object->GetPosition().y + she->midPos; }

    std::vector<bool> waters;  // entered and left
};

TEST_F(Swimming, LeadsThroughThePool)
{
    // The two waters overlap from z = 1.75 to 3, so she crosses from one into the other without
    // leaving the water.
    AddWater({0, -1.6f, 1.5f}, {30, 2.8f, 3});
    AddWater({0, -1.6f, 4}, {30, 2.8f, 4.5f});
    bool isHurt = false;
    she->OnFallDamage.Add(she, [&] { isHurt = true; });
    // On land a fall of 5.7 m already hurts, so from this height only the water can spare her.
    player->Teleport({0, 9, 1});
    Play(2.5f);
    EXPECT_FALSE(isHurt);
    EXPECT_TRUE(she->belowWater);

    keys.Hold("Space");
    Play(1.5f);
    keys.LetGo("Space");
    const float floating = GetEyes();
    // The surface is at -0.2, so her eyes float 0.3 m above it.
    EXPECT_NEAR(floating, 0.1f, 0.02f);
    EXPECT_FALSE(she->belowWater);

    Look(10, 0);  // a glance down is no dive
    keys.Hold("W");
    Play(1);
    EXPECT_NEAR(GetEyes(), floating, 0.02f);
    const AudioSource& strokes = *World::FindObject("Swimming sound")->GetComponent<AudioSource>();
    EXPECT_EQ(strokes.clip, "Swim");
    Look(60, 0);
    Play(1);
    EXPECT_TRUE(she->belowWater);
    EXPECT_EQ(strokes.clip, "Swim below water");
    EXPECT_TRUE(strokes.IsPlaying());
    Look(-60, 0);
    Play(2);
    EXPECT_NEAR(GetEyes(), floating, 0.05f);

    Look(0, 0);
    Play(1);
    // One entry in spite of two waters and a dive: neither crossing over nor going below counts as
    // leaving.
    EXPECT_EQ(waters, std::vector{true});
    keys.Press("Space");
    Play(1);
    EXPECT_TRUE(she->grounded);
    EXPECT_GT(GetFeet().z, 6);
    EXPECT_EQ(waters, (std::vector{true, false}));
}

TEST_F(Swimming, BringsHerUpFromJustBelowTheSurface)
{
    AddWater({0, -1.6f, 3}, {30, 2.8f, 6});
    // With her eyes 0.7 m below the surface she rises to float, but with 1.2 m she sinks slowly
    // instead.
    const std::pair<float, float> cases[] = {{-0.9f, 0.1f},
                                             {-1.4f, -1.6f}};  // where her eyes are, and two seconds later
    for (const auto& [eyes, later] : cases)
    {
        player->Teleport({0, eyes - 0.45f, 3});
        Play(2);
        EXPECT_NEAR(GetEyes(), later, 0.05f);
    }
}

TEST_F(Swimming, HelpsHerOutAlsoWhereSheCanStand)
{
    AddWater({0, -1.6f, 3}, {30, 2.8f, 6});
    // The top of this floor is at -0.65, so the water is only 0.45 m deep and she wades.
    AddBox("shallow end", {0, -1.15f, 3}, {30, 1, 6});
    player->Teleport({0, 0.2f, 5});
    keys.Hold("W");
    Play(1);
    // Walking alone does not take her over the edge, which is 0.65 m high. It takes the jump key.
    EXPECT_LT(GetFeet().z, 6);
    EXPECT_FALSE(she->swimming);
    keys.Press("Space");
    Play(1);
    EXPECT_NEAR(GetFeet().y, 0, 0.02f);
}

TEST_F(Swimming, EndsWithItsWater)
{
    SceneObject* water = AddWater({0, -1.6f, 3}, {30, 2.8f, 6});
    player->Teleport({0, 0, 3});
    Play(1);
    EXPECT_TRUE(she->swimming);
    World::Destroy(water);
    Play(1);
    // The water goes away around her, and leaving it must be reported all the same.
    EXPECT_EQ(waters, (std::vector{true, false}));
    EXPECT_FALSE(she->swimming);
    EXPECT_NEAR(GetFeet().y, -3, 0.02f);
}

TEST_F(Swimming, TakesHerBreathAfterAWhile)
{
    AddWater({0, -1.6f, 3}, {30, 2.8f, 6});
    player->Teleport({0, -2, 3});
    // The key keeps her down. Without it she might drift up and breathe before the time is over.
    keys.Hold("Left Ctrl");
    Play(10);
    EXPECT_FALSE(she->drowning);
    // Her breath lasts for 10 seconds and ends within the next 0.2.
    Play(0.2f);
    EXPECT_TRUE(she->drowning);
    keys.LetGo("Left Ctrl");
    keys.Hold("Space");
    Play(1.5f);
    EXPECT_FALSE(she->drowning);
}
}  // namespace
